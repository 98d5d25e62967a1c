#include "match/hud/ScoreParticles3D.h"

#include "platform/render/Text3D.h"
#include "ui/motion/Anim3D.h"

REGISTER(ScoreParticles3D)

Color ScoreParticles3D::GetColor(int inStarsRange) const
{
	if (inStarsRange < 1 || inStarsRange > std::ssize(_ColorData))
		return {0.0f, 0.0f, 0.0f, 0.0f};
	return _ColorData[static_cast<size_t>(inStarsRange - 1)];
}

void ScoreParticles3D::SetValues(int inScore, int inMultiplier, const std::string& inAnimName, AssetOf<Texture> inTexture, bool inRepeatEffects,
	int inStarsCollected, bool inFreeKick)
{
	const bool isMultiplied = inMultiplier > 1;
	const auto write = [&](const std::vector<Ref<Text3D>>& inTexts, const std::string& inText, bool inOn) {
		for (const Ref<Text3D>& text : inTexts)
			if (text)
			{
				text->pText(inText);
				text->pObject().pActive(inOn);
			}
	};
	write(_Score, std::to_string(inScore), true);
	write(_Multiplier, std::to_string(inMultiplier) + "x", isMultiplied);
	write(_FinalScore, std::to_string(inScore * inMultiplier), isMultiplied);
	if (inStarsCollected > 0)
		for (const Ref<Text3D>& text : _Score)
			if (text)
				text->pColor(GetColor(inStarsCollected));

	const auto play = [&](const std::vector<Ref<Anim3D>>& inAnims) {
		for (const Ref<Anim3D>& anim : inAnims)
			if (anim)
				anim->Play(inAnimName);
	};
	play(_GlowEffects);
	if (inRepeatEffects)
		play(_BkgEffects);

	if (_Renderer && inTexture)
	{
		_Renderer->pObject().pActive(true);
		for (const AssetOf<Material>& material : _Renderer->Materials())
			if (material)
			{
				material->Set("_MainTex", inTexture);
				material->Set("_TintColor", GetColor(inStarsCollected));
			}
	}
	else if (_Renderer && !inFreeKick)
		_Renderer->pObject().pActive(false);

	if (_FlyAnimComp)
		_FlyAnimComp->PlayDefaultAnim();
}
