#include "presentation/lights/StadiumLightFlicker.h"

#include "platform/render/Renderer.h"

REGISTER(StadiumLightFlicker)

Color StadiumLightFlicker::pValue() const
{
	const AssetOf<Material> material = Get<Renderer>()->OwnMaterial();
	return material ? material->GetColor(shaderColorName) : Color{};
}

void StadiumLightFlicker::pValue(const Color& inColor)
{
	if (const AssetOf<Material> material = Get<Renderer>()->OwnMaterial())
		material->Set(shaderColorName, inColor);
}
