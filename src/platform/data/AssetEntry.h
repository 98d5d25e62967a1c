#pragma once

#include "platform/data/Asset.h"

/// What all handles to one asset share. Its object is made from the bytes at the first use.
struct Asset::Entry
{
	std::string mName;
	std::string mPath;												// "bundle/name"
	AssetKind mKind = AssetKind::Text;
	std::shared_ptr<const Bytes> mBundle;							// none for assets made at run time
	size_t mStart = 0, mSize = 0;									// within the bundle
	std::shared_ptr<AssetObject> mObject;
	bool mTried = false;											// a broken asset is reported once
};
