#pragma once

#include "build_content/SourceTree.h"
#include "platform/data/Bundle.h"

/// The assets of one bundle with their content.
std::vector<PackedAsset> Packed(const std::vector<SourceFile>& inAssets);

/// Writes all that the game reads at run time: bundles, built-in resources, loose files, and the lists that name them.
/// A file whose bytes stay the same is not written; one that belongs to nothing any more is removed.
///
/// shipped/builtin				built-in resources
/// shipped/<file>					settings of the engine layer, as they are
/// shipped/Data/<bundle>			bundles, and loose files of the game
/// shipped/Data/Data_Android		which bundle needs which others
/// shipped/Data/version_list.json	digest and size of each bundle and loose file
void Pack(const SourceTree& inSources, const std::filesystem::path& inShipped);
