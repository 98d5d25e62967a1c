#pragma once

#include "platform/core/Service.h"

#include <vector>

/// All things of one kind that exist, components of templates too, in order of creation: for work of each frame, for which
/// a search through the whole scene would take too long. Constructors and destructors keep it.
template <class T>
struct AllOf
{
	std::vector<T*> mList;

	static std::vector<T*>& Get()									{ return State<AllOf>().mList; }
	static void Add(T* inObject)									{ Get().push_back(inObject); }
	static void Remove(T* inObject)								{ std::erase(Get(), inObject); }
};
