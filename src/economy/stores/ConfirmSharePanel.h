#pragma once

#include "platform/render/Material.h"
#include "ui/panels/GuiPanel.h"

class TextureWidget;

/// Shows a picture before it is shared, and tells what came of it.
class ConfirmSharePanel : public GuiPanel
{
public:
	void	Init(const std::string& inPath, const AssetOf<Texture>& inTexture, int inShareType);
	void	HandleOnShareFinished(bool inStatus);

	DESCRIBE(ConfirmSharePanel, BASE(GuiPanel), shareButton, closeButton, previewTexture, previewMaterial, previewTransform)

protected:
	void	Created() override;

private:
	Ref<SceneObject> shareButton, closeButton;
	Ref<TextureWidget> previewTexture;
	AssetOf<Material> previewMaterial;
	Ref<SceneObject> previewTransform;
};
