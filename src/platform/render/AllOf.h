#pragma once

#include "platform/core/Service.h"

#include <vector>

/// All components of one kind that exist, those of templates too, in order of creation: for work of each frame,
/// for which a search through the whole scene would take too long. Constructors and destructors keep it.
template <class T>
struct AllOf
{
	std::vector<T*> mList;

	static std::vector<T*>& Get()									{ return State<AllOf>().mList; }
	static void Add(T* inComponent)									{ Get().push_back(inComponent); }
	static void Remove(T* inComponent)								{ std::erase(Get(), inComponent); }
};
