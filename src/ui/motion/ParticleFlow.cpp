#include "ui/motion/ParticleFlow.h"

REGISTER(ParticleFlow)

void ParticleFlow::Enabled()
{
	if (!mCurrentParticle)
		mCurrentParticle = Get<Particles>();
}

void ParticleFlow::Play()
{
	SceneObject& object = pObject();
	object.pActive(true);
	if (!object.pActiveInTree() && object.pParent())
		object.pParent()->pActive(true);
	if (!mCurrentParticle)
		return;
	mCurrentParticle->Play();
	CacheCurrentTargetDirection();
	CalculateVelocityOverTime();
}

void ParticleFlow::CacheCurrentTargetDirection()
{
	if (_StartPoint && _EndPoint)
		mCurrentDirection = (_EndPoint->pTransform().pPosition() - _StartPoint->pTransform().pPosition()).Normalised();
}

void ParticleFlow::CalculateVelocityOverTime()
{
	if (!mCurrentParticle || !_StartPoint || !_EndPoint)
		return;
	const Transform& start = _StartPoint->pTransform();
	const Transform& end = _EndPoint->pTransform();
	const float way = _UseWorldPosition ? Distance(start.pPosition(), end.pPosition()) : Distance(start.pLocalPosition(), end.pLocalPosition());
	mCurrentParticle->pForce(mCurrentDirection.XY() * (way * _Force / 100.0f));
}

void ParticleFlow::FaceTowardsTarget()
{
	CacheCurrentTargetDirection();
	if (!_StartPoint)
		return;
	Transform& start = _StartPoint->pTransform();
	const Quat own = start.pRotation(), facing = Quat::Look(start.pForward(), mCurrentDirection);
	start.pRotation(Quat{own.x, own.y, facing.z, facing.w}.Normalised());
}

void ParticleFlow::PlayParticles()
{
	if (mCurrentParticle)
		mCurrentParticle->Play();
}

void ParticleFlow::Stop()
{
	if (mCurrentParticle)
		mCurrentParticle->Stop();
}

void ParticleFlow::StopAndDisable()
{
	Stop();
	pObject().pActive(false);
}
