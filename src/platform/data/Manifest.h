#pragma once

#include "platform/core/OrderedMap.h"
#include "platform/data/DataAsset.h"

/// Which bundles need which others, and which exist in variants ("stage.hd", "stage.sd"). A data asset in a bundle of its own.
class Manifest : public DataAsset
{
public:
	const std::vector<std::string>&	AllDependencies(const std::string& inBundle) const;		// empty for an unknown bundle

	OrderedMap<std::string, std::vector<std::string>> _Dependencies;	// the full list of each bundle
	std::vector<std::string> _BundlesWithVariants;						// in order, with their variant
	std::vector<std::string> _Decor;									// hold only pictures and sounds: others do without them

	DESCRIBE(Manifest, _Dependencies, _BundlesWithVariants, _Decor)
};
