#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/data/Asset.h"

class Anim3D;
class Renderer;
class Text3D;
class Texture;

/// The points of a shot as they rise from where the ball went in.
class ScoreParticles3D : public BaseBehaviour
{
public:
	void	SetValues(int inScore, int inMultiplier, const std::string& inAnimName, AssetOf<Texture> inTexture, bool inRepeatEffects, int inStarsCollected,
				bool inFreeKick);
	Color	GetColor(int inStarsRange) const;						// see-through beyond the list
	void	HandleBonusShotAnimEnd()								{ pObject().Destroy(); }

	DESCRIBE(ScoreParticles3D, BASE(BaseBehaviour), _Score, _Multiplier, _FinalScore, _Renderer, _GlowEffects, _BkgEffects, _ColorData, _FlyAnimComp,
		METHOD(HandleBonusShotAnimEnd))

private:
	std::vector<Ref<Text3D>> _Score, _Multiplier, _FinalScore;		// the last: with the multiplier
	Ref<Renderer> _Renderer;										// shows the picture of the shot
	std::vector<Ref<Anim3D>> _GlowEffects, _BkgEffects;
	std::vector<Color> _ColorData;									// by the number of stars, from 1
	Ref<Anim3D> _FlyAnimComp;
};
