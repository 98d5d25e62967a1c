#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/Singleton.h"
#include "ui/panels/GuiPanel.h"

class Label;
class TextureWidget;

/// What a reward is for.
enum class RewardType { None, GameUpdateReward, RateUsReward, FacebookReward };

/// Tells the player once that a reward waits for him; a tap closes it.
class RewardPopupPanel : public GuiPanel
{
public:
	static void Show(RewardType inRewardType);						// a new one each time
	static bool& pIsPopupShown();									// one has been shown; whoever asks may forget it

	void OnCollectPressed()											{ Hide(true); }
	void HandleOnTextureLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inObject);

	DESCRIBE(RewardPopupPanel, BASE(GuiPanel), _Message, _SuccessMessage, _CollectButton, _BagTexture, METHOD(OnCollectPressed))

protected:
	void Created() override;

private:
	void SetUp(RewardType inRewardType);
	void HandleClosed();

	Ref<Label> _Message;
	Ref<Label> _SuccessMessage;										// any of these may be absent
	Ref<SceneObject> _CollectButton;
	Ref<TextureWidget> _BagTexture;
};

/// A place for whatever gives rewards; it does nothing by itself.
class RewardManager : public Singleton<RewardManager>
{
	DESCRIBE(RewardManager, BASE(BaseBehaviour))
};
