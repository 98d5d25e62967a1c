#include "match/cards/AudibleVisuals.h"

#include "gameplay/kick/WindManager.h"
#include "match/cards/AudibleManager.h"
#include "platform/render/Particles.h"
#include "presentation/stadium/SceneMotions.h"

REGISTER(AudibleVisuals)

void AudibleVisuals::Follow(const Ref<FollowTransform>& inPivot) const
{
	if (!inPivot)
		return;
	inPivot->pObject().pActive(true);
	inPivot->_Target = mMainCamera;
}

void AudibleVisuals::StrongWindVisuals()
{
	Follow(mDustPivot);
	if (mGusts && WindManager::Instance())							// its angle, too, is seen from the camera
		mGusts->pTransform().pLocalEuler({0.0f, 90.0f - WindManager::Instance()->pLastWindAngle(), 0.0f});
}

void AudibleVisuals::ImplDeInit()
{
	for (const Ref<FollowTransform>& pivot : {mRainPivot, mDustPivot})
		if (pivot && pivot->_Target)
		{
			pivot->_Target = {};
			pivot->pObject().pActive(false);
		}
	if (mDeflateEffect)
		mDeflateEffect->pObject().pActive(false);
}

void AudibleVisuals::OnDeflateActivated(SceneObject& inGhostBall)
{
	if (!mDeflateEffect)
		return;
	SceneObject* effect = &mDeflateEffect->pObject();
	for (int above = 0; above < 2 && effect->pParent(); ++above)
		effect = effect->pParent().Get();
	effect->SetParent(inGhostBall, Placement::Zero);
	mDeflateEffect->pObject().pActive(true);
	mDeflateEffect->Play();
}

void AudibleVisuals::HandleAudibleSelected(const std::optional<AudibleType>&)
{
	if (mRainPivot)
		mRainPivot->_Target = mMainCamera;
	if (const Ref<AudibleManager> audibles = AudibleManager::Instance())
		audibles->OnAudibleCardSelected.Remove(*this, &AudibleVisuals::HandleAudibleSelected);
}

AudibleVisuals::WindDirection AudibleVisuals::GetGeneratWindDirection()
{
	const float angle = WindManager::Instance() ? WindManager::Instance()->pLastWindAngle() : 0.0f;
	if (angle <= 45.0f || angle >= 315.0f)
		return WindDirection::Right;
	return angle <= 135.0f ? WindDirection::Forward : angle <= 225.0f ? WindDirection::Left : WindDirection::Back;
}
