#include "platform/data/Builtin.h"

#include "platform/core/Log.h"
#include "platform/core/Service.h"

namespace
{
	struct BuiltinState
	{
		std::shared_ptr<Bundle> mBundle;
	};

	constexpr std::string_view cFile = "builtin";
}

Asset Builtin::Find(const std::string& inPath)
{
	BuiltinState& state = State<BuiltinState>();
	if (!state.mBundle && !Files::Folder(Place::Shipped).empty())
		Guarded("Built-in resources", [&] {
			const FilePath file(Place::Shipped, cFile);
			state.mBundle = Files::Exists(file) ? Bundle::Open({}, file) : Bundle::FromBytes({}, Bundle::Pack({}));
		});
	return state.mBundle ? state.mBundle->Find(inPath) : Asset();
}

Asset Builtin::Find(const std::string& inPath, AssetKind inKind)
{
	const Asset asset = Find(inPath);
	return asset && asset.pKind() == inKind ? asset : Asset();
}

void Builtin::Use(std::shared_ptr<Bundle> inBundle)
{
	State<BuiltinState>().mBundle = std::move(inBundle);
}
