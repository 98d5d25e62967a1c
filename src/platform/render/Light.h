#pragma once

#include "platform/render/Texture.h"
#include "platform/scene/Component.h"

enum class LightKind { Sun, Point, Spot };

/// Shines along +z of its object. The strongest sun is the one that throws shadows.
class Light : public Component
{
public:
	Light();
	~Light() override;

	LightKind	pKind() const										{ return _Kind; }
	void		pKind(LightKind inKind)								{ _Kind = inKind; }
	Color		pColor() const										{ return _Color; }
	void		pColor(Color inColor)								{ _Color = inColor; }
	float		pStrength() const									{ return _Strength; }		// 1: as the sun at noon; of a lamp: at 1 m
	void		pStrength(float inStrength)							{ _Strength = inStrength; }
	float		pShadowStrength() const								{ return _ShadowStrength; }	// 0 to 1
	void		pShadowStrength(float inStrength)					{ _ShadowStrength = inStrength; }
	float		pRange() const										{ return _Range; }			// metres; lamps only
	void		pRange(float inRange)								{ _Range = inRange; }
	float		pAngle() const										{ return _Angle; }			// of a spot's whole cone, degrees
	void		pAngle(float inDegrees)								{ _Angle = inDegrees; }

private:
	LightKind _Kind = LightKind::Sun;
	Color _Color = Color::FromHex(0xFFF2D9);
	float _Strength = 1.0f, _ShadowStrength = 1.0f;
	float _Range = 10.0f, _Angle = 40.0f;

	DESCRIBE(Light, AS_NAME(_Kind), _Color, _Strength, _ShadowStrength, _Range, _Angle)
};

/// Light of the whole scene.
namespace Lighting
{
	/// From all sides, bluish from above. Grey 0.5 is a clear sky.
	Color	pAmbient();
	void	pAmbient(Color inColor);

	/// Baked maps, to which renderers refer by index. Put back as a whole list; entries may be empty.
	const std::vector<AssetOf<Texture>>& pMaps();
	void	pMaps(std::vector<AssetOf<Texture>> inMaps);
}
