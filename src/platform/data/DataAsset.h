#pragma once

#include "platform/core/Describe.h"
#include "platform/data/Asset.h"

/// A described record that lies in a bundle as JSON: `{"class": "ProductSettings", ...}`.
///
/// Derive from this, `DESCRIBE` the fields and `REGISTER` the class. Everybody who asks for the asset gets the same
/// object, and changes to it last for the run.
class DataAsset : public AssetObject, public Tracked
{
public:
	const std::string& pName() const								{ return mAssetName; }

private:
	friend struct DataAssets;
	std::string mAssetName;
};

/// A text or any other raw content.
class TextAsset : public AssetObject
{
public:
	explicit TextAsset(std::string inText) : mText(std::move(inText)) { }
	size_t pMemory() const override									{ return mText.size(); }

	const std::string mText;
};
