#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/targets/CollectibleData.h"
#include "platform/audio/SoundClip.h"
#include "platform/render/Texture.h"

class MeshRenderer;
class ScenarioLogic;
class Text3D;

/// A reward card or target board in front of the goal. It floats to and fro, faces the camera, and gives its rewards when
/// the ball hits it on its way to the goal.
class Collectibles : public BaseBehaviour
{
public:
	/// Rewards, kind, place and object of a card that was collected.
	using Collected = Callback<const std::vector<CollectibleRewards>&, CollectibleType, Vec3, SceneObject&>;

	/// The callback hears of all cards, in place of any earlier one.
	virtual void	Init(std::shared_ptr<CollectibleData> inData, Collected inCallback, Ref<ScenarioLogic> inScenario);

	CollectibleType	pCollectibleType() const						{ return mCollectibleData ? mCollectibleData->_Type : CollectibleType::NONE; }
	void			MoveToStartingPosition(Vec3 inFrom);			// glides there
	void			ShowItemAtPosition(Vec3 inPosition);
	void			SimulteOnCollectEffects()						{ ShowCollected(pTransform().pPosition()); }	// nobody is told

	/// Shows an amount, once: 0 is the joker, 1500 is "1.5K".
	void			Show3DText(int inQuantity, AssetOf<Texture> inTexture, const char* inAnimation = nullptr);

	Event<const CollectibleData&> OnCollectCollectible;				// each time the ball hits it

protected:
	void			Created() override;
	void			Step() override;
	virtual void	OnCollidedWithPost(const std::string& inPost);
	void			TriggerEntered(Collider& inOther, Collider& inOwn) override;
	virtual void	OnCollect();

	Ref<ScenarioLogic> mScenarioLogic;

private:
	Vec3			Float();
	Vec3			Glide();
	void			ShowCollected(Vec3 inPlace);
	void			PlayHit(const char* inAnimation);

	Ref<SceneObject> _Particles;									// template
	Ref<SceneObject> _CardAnimatingTransform;						// where they appear, else at the card
	Sound			_CollectSound;
	float			_Volume = 1.0f;
	bool			_WaitForAnimToComplete = false;					// it stays in view when it was collected
	Ref<Text3D>		_TextMesh;
	Ref<MeshRenderer> _MeshRenderer;								// the card's face
	float			_WaitTime = 1.0f;								// seconds of the way to the start
	int				_FontSize = 200, _JokerFontSize = 120;			// millimetres
	float			_GoalBottomCenterYAdjust = 0.0f;				// metres

	std::shared_ptr<CollectibleData> mCollectibleData;
	bool			mIsShowing3DText = false, mMoveToStartingPosition = false;
	float			mWaitTime = 0.0f;								// since it began to glide
	Vec3			mStartingPosition;								// from where it glides

	DESCRIBE(Collectibles, BASE(BaseBehaviour), _Particles, _CardAnimatingTransform, _CollectSound, _Volume, _WaitForAnimToComplete, _TextMesh, _MeshRenderer,
			 _WaitTime, _FontSize, _JokerFontSize, _GoalBottomCenterYAdjust)
};
