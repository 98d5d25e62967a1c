#pragma once

#include "ui/panels/GuiPanel.h"

class GateSlot;
class MatchSlot;

/// The flat side of the career map: keeps what its parts share, and a list of match buttons that open their levels.
class CareerMapPanel : public GuiPanel
{
public:
	static Ref<CareerMapPanel> pInstance();							// or none
	static std::vector<Ref<MatchSlot>>& matchList();				// its match buttons, in order
	static bool& pMovePlayer();										// the player's mark goes on
	static bool& pStageCompleted();									// the last level of a stage has been won
	static bool& pShowPreLevelUI();									// a tap on a level shows what it asks for
	static bool& pAwardedCash();									// these three: particles for it are still to come
	static bool& pAwardedCoins();
	static bool& pAwardedClothes();

	Event<int>	OnMatchButtonPressed;								// the level to open

	void		HandleMatchSlotPress(bool inLoadMatch, int inMatchIndex);
	void		OnFinish();											// a stage's clip is over: the next level opens
	void		HandleOnRateUs()									{ OpenNext(); }
	void		HandleOnCloseRateUs()								{ OpenNext(); }
	void		HandleOnMovePlayer();
	void		RemoveParticles();
	void		OnFBLogin(bool inLoggedIn);

	std::vector<Ref<GateSlot>> mGates;								// of the list; none while it isn't used

	DESCRIBE(CareerMapPanel, BASE(GuiPanel), _WaitDelay, _UnlockingDelay, _CoinsParticles, _CashParticles, _ClothingParticles, _Player, mGates,
		METHOD(HandleOnRateUs), METHOD(HandleOnCloseRateUs))

protected:
	void		Created() override;
	void		Started() override;
	void		OnShown() override;
	void		OnAnimDone(UiAnim& inAnim, const std::string& inAnimName) override;

private:
	Ref<MatchSlot> Next() const;
	void		OpenNext();
	Routine		OpenLevel(int inMatch);
	Routine		MovePlayer();

	float _WaitDelay = 1.0f;										// seconds after the particles
	float _UnlockingDelay = 0.5f;									// seconds until a level opens by itself
	Ref<SceneObject> _CoinsParticles, _CashParticles, _ClothingParticles;		// templates
	Ref<SceneObject> _Player;										// the menu's figure; out of sight while the map is there

	Ref<SceneObject> mCoinsParticles, mCashParticles, mClothingParticles;
	Vec3 mPlayerStartPos;
};
