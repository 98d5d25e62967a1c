#pragma once

#include "platform/data/DataAsset.h"
#include "platform/render/Renderer.h"
#include "player/configuration/records/CustomObject.h"

class Mannequin;

// Named clothes with a renderer each, for setting outfits up.

class ShirtObject : public CustomObject
{
public:
	using CustomObject::CustomObject;
	void Apply(Mannequin& outMannequin) const;						// its renderer becomes the figure's

	Ref<SkinnedRenderer> _renderer;
	DESCRIBE(ShirtObject, BASE(CustomObject), _renderer)
};

class ShortsObject : public CustomObject
{
public:
	using CustomObject::CustomObject;
	void Apply(Mannequin& outMannequin) const;

	Ref<SkinnedRenderer> _renderer;
	DESCRIBE(ShortsObject, BASE(CustomObject), _renderer)
};

class SerObj : public DataAsset
{
public:
	std::vector<ShirtObject> shirts;
	std::vector<ShortsObject> shorts;

	template <class T> static T& Add(std::vector<T>& outList, T inItem)	{ return outList.emplace_back(std::move(inItem)); }
	template <class T> static void Remove(std::vector<T>& outList, const T& inItem)	{ std::erase_if(outList, [&](const T& inOther) { return inOther.ID() == inItem.ID(); }); }
	template <class T> static void RemoveAt(std::vector<T>& outList, size_t inIndex)	{ outList.erase(outList.begin() + static_cast<ptrdiff_t>(inIndex)); }
	std::string ToString() const;

	DESCRIBE(SerObj, shirts, shorts)
};
