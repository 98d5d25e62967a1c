#pragma once

#include "platform/core/Fields.h"
#include "platform/data/Bytes.h"

#include <functional>
#include <memory>
#include <string>

enum class AssetKind { Text, Template, Scene, Texture, Atlas, Material, Mesh, Clip, Controller, Sound, Font, Data };

/// What an asset is once it is loaded: a texture, a mesh, a tree of objects. Each folder derives its own.
class AssetObject
{
public:
	virtual ~AssetObject() = default;
	virtual size_t pMemory() const									{ return 0; }	// bytes, for developer screens
};

/// A counted handle to an asset of any kind. What it holds is loaded at the first use and stays while somebody holds it.
class Asset
{
public:
	Asset() = default;
	Asset(std::nullptr_t)											{ }

	/// An asset that no bundle holds: made at run time, or by a test.
	Asset(std::string inName, AssetKind inKind, std::shared_ptr<AssetObject> inObject);

	explicit operator bool() const									{ return mEntry != nullptr; }
	bool operator==(const Asset&) const = default;

	const std::string&	pName() const;								// without its bundle
	std::string			pPath() const;								// "bundle/name", or the path of a built-in resource
	AssetKind			pKind() const;

	/// None when it is of another kind, or can't be read: then one error line has said so.
	template <class T>
	T* As() const													{ return dynamic_cast<T*>(Load().get()); }
	std::shared_ptr<AssetObject> Load() const;

	struct Entry;
	explicit Asset(std::shared_ptr<Entry> inEntry) : mEntry(std::move(inEntry)) { }

private:
	std::shared_ptr<Entry> mEntry;
};

/// A field that wants an asset of one type: `AssetOf<Texture> _Icon;`. Data names it by its path.
template <class T>
class AssetOf : public Asset
{
public:
	AssetOf() = default;
	AssetOf(Asset inAsset) : Asset(std::move(inAsset))				{ }

	T* Get() const													{ return *this ? As<T>() : nullptr; }
	T* operator->() const
	{
		if (T* object = Get())
			return object;
		throw AbsentReference(TypeNameOf<T>());
	}
};

namespace Assets
{
	/// Turns the bytes of a bundle into the object; throws with what is wrong with them.
	using Loader = std::function<std::shared_ptr<AssetObject>(const std::string& inName, const Bytes& inBytes)>;
	void	RegisterLoader(AssetKind inKind, Loader inLoader);

	/// By path, from the loaded bundles and the built-in resources. None when there is no such asset.
	Asset	Find(const std::string& inPath);
	Asset	Find(const std::string& inPath, AssetKind inKind);
}

template <class T>
concept AssetField = std::is_base_of_v<Asset, T>;

template <AssetField T>
struct FieldTypeFor<T>
{
	static constexpr FieldType Make()
	{
		FieldType type = BasicType<T>(FieldKind::Asset);
		type.mGetPath = [](const void* in) { const auto& asset = *static_cast<const T*>(in); return asset ? asset.pPath() : std::string(); };
		type.mSetPath = [](void* out, const std::string& inPath) {
			*static_cast<T*>(out) = inPath.empty() ? Asset() : Assets::Find(inPath);
			return inPath.empty() || *static_cast<T*>(out);
		};
		return type;
	}
};
