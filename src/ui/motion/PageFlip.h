#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/data/Asset.h"

class Material;
class Texture;

/// Plays the pictures that lie in rows and columns of one texture.
class PageFlip : public BaseBehaviour
{
public:
	void	PlayAnim(float inSpeed);								// below 0 backwards
	void	StopAnim()												{ _Speed = 0.0f; }
	void	SetFrame(int inFrame);

	DESCRIBE(PageFlip, BASE(BaseBehaviour), _MaterialName, _MaterialIndex, _Sequence, _TimeInterval, _Speed, _NumColumns, _NumRows, _Texture, METHOD(PlayAnim),
		METHOD(StopAnim), METHOD(SetFrame))

protected:
	void	Started() override;
	void	Frame() override;

private:
	void	FindMaterial();

	std::string _MaterialName;										// below the object; without a name the one of this number on it
	int _MaterialIndex = 0;
	std::vector<int> _Sequence;										// numbers of the pictures, in the order of play
	float _TimeInterval = 0.5f;										// seconds for each
	float _Speed = 1.0f;
	int _NumColumns = 2, _NumRows = 2;
	AssetOf<Texture> _Texture;

	AssetOf<Material> mMaterial;
	float mCurTime = 0.0f;
	int mCurrentFrame = 0;
};
