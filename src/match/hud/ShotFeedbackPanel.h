#pragma once

#include "gameplay/powers/PowerupType.h"
#include "platform/data/Asset.h"
#include "ui/panels/GuiPanel.h"

class Label;
class ScoreParticles3D;
class TDWidget;
class Texture;
class Tween;

/// What a shot achieved: goal and streak, or a miss; the points rise from where the ball went in.
class ShotFeedbackPanel : public GuiPanel
{
public:
	struct PowerUpIconDetail
	{
		PowerupType _Type{};
		std::string _SpriteName;
		DESCRIBE(PowerUpIconDetail, AS_NAME(_Type), _SpriteName)
	};

	/// Where the next points appear. Told at every goal, before its events.
	static void	ShowScoreParticleAtPosition(Vec3 inPosition);
	static Vec3	pParticlePosition();

	using Tweens = std::vector<Ref<Tween>>;
	static void Replay(const Tweens& inTweens);						// from their beginnings

	void	HandleOnGoal(const std::string& inGoalKey = GetStreakText());
	void	HandleOnMiss();
	void	HandleOnMiss(const std::string& inMissKey);
	void	HandleOnScore(int inNewScore, int inScoreRange);
	void	SetCurrentScore(int inScore);
	void	Deinit();												// what the last shot has left

	// By the ends of the animations.
	void	HandleOnSuccessAnimFinished();
	void	HandleOnMissAnimFinished();
	void	HandleOnPowerUpAnimFinished();

	static std::string GetStreakText();								// a key; one of three, the better the longer the streak
	static std::string GetStreakText(int inRow);					// 0 to 9
	static std::string GetMissText();
	AssetOf<Texture> GetStarTexture(int inRange) const;
	const PowerUpIconDetail* GetActivationDetail(PowerupType inType) const;		// or none

	DESCRIBE(ShotFeedbackPanel, BASE(GuiPanel), streakCountLabel, goalLabel, missLabel, scoreLabel, successObject, streakObject, _DisplayInARow, _Star_1, _Star_2,
		_Star_3, _Particles, _PowerUpActivatedWidget, _PowerUpSprites, METHOD(HandleOnSuccessAnimFinished), METHOD(HandleOnMissAnimFinished),
		METHOD(HandleOnPowerUpAnimFinished))

protected:
	void	Created() override;
	void	Enabled() override;
	void	Disabled() override;
	void	Frame() override;
	void	Destroyed() override;

private:
	void	HandleOnPowerUpActivated(PowerupType inType);
	void	HandleOnClimaxActivated(bool inOn)						{ mClimaxActivated = inOn; }
	void	MakeParticles();

	Ref<Label> streakCountLabel, goalLabel, missLabel, scoreLabel;
	Ref<SceneObject> successObject, streakObject;
	std::vector<int> _DisplayInARow{3, 5, 10};						// streaks that are shown; none: all above 1
	AssetOf<Texture> _Star_1, _Star_2, _Star_3;
	Ref<SceneObject> _Particles;									// template of the points
	Ref<TDWidget> _PowerUpActivatedWidget;
	std::vector<PowerUpIconDetail> _PowerUpSprites;

	Tweens successAnims, missAnims, mPowerUpactivateAnims;
	Vec3 _initialPosition;
	bool mClimaxActivated = false;
	Ref<ScoreParticles3D> mScoreParticles;
};

/// Goals against shots of the match: "3 / 10".
class ShotRecordPanel : public GuiPanel
{
public:
	void	Init() override;

	DESCRIBE(ShotRecordPanel, BASE(GuiPanel), labelAnimateIn, labelAnimateOut, scoreLabel, scoreLabelDoop)

protected:
	void	Frame() override;

private:
	std::vector<Ref<Tween>> labelAnimateIn, labelAnimateOut;
	Ref<Label> scoreLabel, scoreLabelDoop;
};
