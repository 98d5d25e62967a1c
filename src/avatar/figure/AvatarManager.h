#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/Singleton.h"

class PrototypePlayer;

/// The tags of figures.
namespace Gender
{
	inline constexpr const char* _Male = "Male";
	inline constexpr const char* _Female = "Female";
}

/// Knows which figure is the player's. The player world has one for each gender; the one of his gender is on show.
class AvatarManager : public Singleton<AvatarManager>
{
public:
	static Event<>& OnPlayerInitialized();							// a figure has been made the player's
	static Ref<PrototypePlayer> pCurrentPlayer();					// none before `Init`
	static void pCurrentPlayer(Ref<PrototypePlayer> inPlayer);		// for scenes with a figure of their own; raises the event
	static std::string GetCurrentGender();							// "Male" while there is no figure

	void Init();													// brings the player world, and picks
	void PickPlayerWithGender(bool inIsMale, bool inUsePreviousTransforms);
	void PickRandomGender();
	void SetPlayerPosition(bool inIsMale, Vec3 inPosition, const std::string& inAnimationName);

	static void Log(const std::string& inMessage);
	static void LogError(const std::string& inMessage);

protected:
	void Created() override;

private:
	void OnPlayerWorldLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inWorld);
	void CollectPlayers();
	void ShowOnly(PrototypePlayer& inPlayer);
	Ref<PrototypePlayer> PlayerOf(bool inIsMale) const;

	static constexpr const char* mBundlePath = "playerworld/PlayerWorld";

	Ref<SceneObject> mPlayerWorld;									// of the scene, or loaded once
	std::vector<Ref<PrototypePlayer>> mPlayers;

	DESCRIBE(AvatarManager, BASE(BaseBehaviour), mPlayerWorld)
};
