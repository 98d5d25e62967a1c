#include "ui/motion/PageFlip.h"

#include "platform/core/Time.h"
#include "platform/render/Renderer.h"

REGISTER(PageFlip)

void PageFlip::Started()
{
	FindMaterial();
	if (_Speed != 0.0f)
		PlayAnim(_Speed);
	else
		SetFrame(0);
}

void PageFlip::FindMaterial()
{
	if (_MaterialName.empty())
	{
		const Ref<Renderer> renderer = Get<Renderer>();
		if (renderer && _MaterialIndex >= 0 && _MaterialIndex < std::ssize(renderer->SharedMaterials()))
			mMaterial = renderer->Materials()[static_cast<size_t>(_MaterialIndex)];
		return;
	}
	for (const Ref<Renderer>& renderer : AllBelow<Renderer>())
		for (size_t i = 0; i < renderer->SharedMaterials().size(); ++i)
			if (const AssetOf<Material>& shared = renderer->SharedMaterials()[i]; shared && shared->pName() == _MaterialName)
			{
				mMaterial = renderer->Materials()[i];
				break;
			}
}

void PageFlip::PlayAnim(float inSpeed)
{
	if (!mMaterial || _Sequence.empty() || _NumColumns <= 0 || _NumRows <= 0)
		return;
	_Speed = inSpeed;
	mCurTime = 0.0f;
	SetFrame(_Sequence.front());
	mMaterial->pMainScale({1.0f / static_cast<float>(_NumColumns), 1.0f / static_cast<float>(_NumRows)});
}

void PageFlip::SetFrame(int inFrame)
{
	if (!mMaterial || _NumColumns <= 0 || _NumRows <= 0 || _Sequence.empty())
		return;
	mCurrentFrame = inFrame;
	if (_Texture)
		mMaterial->pMainTexture(_Texture);
	const int column = inFrame % _NumColumns, row = inFrame / _NumColumns;
	mMaterial->pMainOffset({static_cast<float>(column) / static_cast<float>(_NumColumns), static_cast<float>(_NumRows - 1 - row) / static_cast<float>(_NumRows)});
}

void PageFlip::Frame()
{
	const float length = _TimeInterval * static_cast<float>(_Sequence.size());
	if (_Speed == 0.0f || !mMaterial || length < 0.001f)
		return;
	mCurTime = Repeat(mCurTime + Time::pStep() * _Speed, length);
	const size_t step = static_cast<size_t>(mCurTime / _TimeInterval);
	if (step < _Sequence.size() && _Sequence[step] != mCurrentFrame)
		SetFrame(_Sequence[step]);
}
