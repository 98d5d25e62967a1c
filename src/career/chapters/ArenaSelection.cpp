#include "career/chapters/ArenaSelection.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "match/versus/UITierDetail.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Sprite.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/motion/WidgetHelpers.h"

REGISTER(ArenaSelection)

static int OwnArena()												{ return std::max(UserData::mPlayer().arenaTier - 1, 0); }

void ArenaSelection::Initialize()
{
	maxArena = static_cast<int>(GSConfiguration::mCatalog().pvpMedals.size());
	currentIndex = OwnArena();
	DisplayArena();
}

bool ArenaSelection::IsLocked() const								{ return OwnArena() < currentIndex; }

std::string ArenaSelection::AtlasPath() const						{ return ATLAS_BUNDLE + ToLower(EnumName(static_cast<Stage>(currentIndex))) + POSTFIX; }

void ArenaSelection::DisplayArena()
{
	const std::string path = AtlasPath();
	if (const auto found = loadedAtlas.find(path); found != loadedAtlas.end())
		ShowAtlas(found->second);
	else
	{
		lockIcon->pActive(false);
		ResourceManager::Load(path, CallbackTo<&ArenaSelection::OnAtlasLoaded>(*this));
	}
	arenaSprite->pColor(IsLocked() ? inActiveColor : Color());
	UpdateArrowStatus();
}

void ArenaSelection::ShowAtlas(const AssetOf<Atlas>& inAtlas)
{
	spriteAnimator->Initialize(inAtlas, arenaSprite);
	lockIcon->pActive(IsLocked());
}

void ArenaSelection::OnAtlasLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inAtlas)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	if (inEvent == ResourceEvent::ERROR || !inAtlas)
		return TDDebug::LogError((inEvent == ResourceEvent::ERROR ? "Failed to load bundle at path: " : "Loaded obj is null for atlas: ") + inPath, TDDebug::Mask::None, TDDebug::Priority::High);
	pObject().pActive(true);
	loadedAtlas[inPath] = inAtlas;
	if (inPath == AtlasPath())										// the player may have gone on to another arena
		ShowAtlas(inAtlas);
}

void ArenaSelection::ClickArrow(Ref<SceneObject> inIsRight)
{
	currentIndex += inIsRight ? 1 : -1;
	DisplayArena();
}

void ArenaSelection::UpdateArrowStatus()
{
	leftArrow->pEnabled(currentIndex > 0);
	rightArrow->pEnabled(currentIndex < maxArena - 1);
}

void ArenaSelection::ShowTierDetail()								{ UITierDetail::Open(currentIndex); }

void ArenaSelection::DeInit()
{
	for (const auto& [path, atlas] : std::exchange(loadedAtlas, {}))
		ResourceManager::Unload(path);
}
