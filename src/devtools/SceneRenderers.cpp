#include "devtools/SceneRenderers.h"

#include "framework/core/ObjectUtilities.h"
#include "platform/core/Text.h"
#include "platform/render/Particles.h"
#include "platform/render/Trail.h"
#include "platform/ui/Label.h"
#include "platform/ui/Toggle.h"

REGISTER(SceneRenderer)
REGISTER(SceneRenderers)

void SceneRenderers::Created()
{
	SceneObjects::Created();
	for (const Ref<Toggle>& toggle : {_SMRToggle, _PSRToggle, _MRToggle})
		toggle->OnChange.Add(*this, [this](Toggle& inToggle) { OnValueChange(inToggle.pValue()); });
}

bool SceneRenderers::IsChosen(const Renderer& inRenderer) const
{
	if (dynamic_cast<const SkinnedRenderer*>(&inRenderer))
		return _SMRToggle->pValue();
	if (dynamic_cast<const Particles*>(&inRenderer) || dynamic_cast<const Trail*>(&inRenderer))
		return _PSRToggle->pValue();
	return !dynamic_cast<const MeshRenderer*>(&inRenderer) || _MRToggle->pValue();
}

void SceneRenderers::OnClickRefresh()
{
	mAllRenderers = AllByName<Renderer>();
	std::erase_if(mAllRenderers, [this](const Ref<Renderer>& r) { return !IsChosen(*r); });
	for (const Ref<Renderer>& renderer : mAllRenderers)
		Log::Info(Utilities::GetObjectPath(*renderer) + " " + std::string(renderer->GetClass().mName));
	std::vector<Ref<Renderer>> shown = mAllRenderers;
	std::erase_if(shown, [](const Ref<Renderer>& r) { return r->pObject().pName() == "Art_UI1" || r->pObject().pName() == "Splashie"; });
	mRendererObjects = Fill<SceneRenderer>(shown);
}

void SceneRenderers::ForAll(const std::function<void(Renderer&)>& inChange)
{
	for (const Ref<Renderer>& renderer : mAllRenderers)
		if (renderer)
			inChange(*renderer);
	for (const Ref<SceneRenderer>& row : mRendererObjects)
		row->OnPropertyUpdated();
}

void SceneRenderers::OnChangeStateAll()
{
	_Active = !_Active;
	ForAll([this](Renderer& r) { r.pObject().pActive(_Active); });
}

void SceneRenderers::OnChangeReceiveShadowsAll()
{
	_ReceiveSahdows = !_ReceiveSahdows;
	ForAll([this](Renderer& r) { r.pReceivesShadows(_ReceiveSahdows); });
}

void SceneRenderers::OnChangeCastShadowsAll()
{
	_ShadowCasting = !_ShadowCasting;
	ForAll([this](Renderer& r) { r.pCastsShadows(_ShadowCasting); });
}

void SceneRenderer::Init(Ref<Renderer> inRenderer)
{
	_Renderer = inRenderer;
	_Name->pText(Format("{0} {1} mats", inRenderer->pObject().pName(), inRenderer->SharedMaterials().size()));
	OnPropertyUpdated();
}

void SceneRenderer::OnPropertyUpdated()
{
	SceneObjects::Tint(_ObjectBtn, _Renderer && _Renderer->pObject().pActive());
	SceneObjects::Tint(_ReceiveShadowsBtn, _Renderer && _Renderer->pReceivesShadows());
	SceneObjects::Tint(_CastShadowsBtn, _Renderer && _Renderer->pCastsShadows());
}

void SceneRenderer::OnChangeState()
{
	if (_Renderer)
		_Renderer->pObject().pActive(!_Renderer->pObject().pActive());
	OnPropertyUpdated();
}

void SceneRenderer::OnChangeReceiveShadows()
{
	if (_Renderer)
		_Renderer->pReceivesShadows(!_Renderer->pReceivesShadows());
	OnPropertyUpdated();
}

void SceneRenderer::OnChangeCastShadows()
{
	if (_Renderer)
		_Renderer->pCastsShadows(!_Renderer->pCastsShadows());
	OnPropertyUpdated();
}
