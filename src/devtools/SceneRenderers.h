#pragma once

#include "devtools/SceneObjects.h"

class Renderer;
class Toggle;

/// A line about a renderer.
class SceneRenderer : public Component
{
public:
	void	Init(Ref<Renderer> inRenderer);
	void	OnPropertyUpdated();									// shows it as it is now
	void	OnChangeState();
	void	OnChangeReceiveShadows();
	void	OnChangeCastShadows();

	Ref<Label> _Name;
	Ref<Widget> _ReceiveShadowsBtn, _CastShadowsBtn, _ObjectBtn;
	Ref<Renderer> _Renderer;

	DESCRIBE(SceneRenderer, _Name, _ReceiveShadowsBtn, _CastShadowsBtn, _ObjectBtn, METHOD(OnChangeState), METHOD(OnChangeReceiveShadows),
		METHOD(OnChangeCastShadows))
};

/// Lists what cameras draw, by kind.
class SceneRenderers : public SceneObjects
{
public:
	void	OnClickRefresh() override;
	void	OnChangeStateAll();
	void	OnChangeReceiveShadowsAll();
	void	OnChangeCastShadowsAll();
	void	OnValueChange(bool)										{ OnClickRefresh(); }		// another choice of kinds

	DESCRIBE(SceneRenderers, BASE(SceneObjects), _SMRToggle, _PSRToggle, _MRToggle, _Active, _ReceiveSahdows, _ShadowCasting, METHOD(OnChangeStateAll),
		METHOD(OnChangeReceiveShadowsAll), METHOD(OnChangeCastShadowsAll))

protected:
	void	Created() override;

private:
	bool	IsChosen(const Renderer& inRenderer) const;
	void	ForAll(const std::function<void(Renderer&)>& inChange);

	Ref<Toggle> _SMRToggle, _PSRToggle, _MRToggle;					// figures; particles and trails; all that is still
	bool _Active = true, _ReceiveSahdows = true, _ShadowCasting = true;		// what was last set for all
	std::vector<Ref<Renderer>> mAllRenderers;
	std::vector<Ref<SceneRenderer>> mRendererObjects;
};
