#pragma once

#include "platform/render/Picture.h"
#include "platform/scene/Component.h"

class Camera;

/// Shows a picture in place of what its camera sees.
class SendRenderTextureToCamera : public Component
{
public:
	AssetOf<Texture> m_renderTexture;
	DESCRIBE(SendRenderTextureToCamera, m_renderTexture)

protected:
	void AfterFrame() override;
	void Disabled() override;
};

/// Films what its camera sees in few pixels and stretches them over the screen, for devices that draw slowly.
class DownsampleCamera : public Component
{
public:
	int m_textureWidth = 256, m_textureHeight = 384;				// pixels
	int m_textureDepthBufferBPP = 16;
	TextureFormat m_textureFormat = TextureFormat::RGBA32;
	bool m_debugToggleEveryScenario = true;							// off in every second scenario, to compare
	bool m_debugClickToRecreateTexture = false;

	DESCRIBE(DownsampleCamera, m_textureWidth, m_textureHeight, m_textureDepthBufferBPP, AS_NAME(m_textureFormat), m_debugToggleEveryScenario,
			 m_debugClickToRecreateTexture)

protected:
	void Created() override;
	void AfterFrame() override;
	void Disabled() override										{ DrawDirectly(); }
	void Destroyed() override;

private:
	void MakeTexture();
	void DrawDirectly();

	Ref<Camera> m_sourceCam, m_outputCam;
	Ref<SendRenderTextureToCamera> m_sender;
	AssetOf<Picture> mPicture;
	bool mIsOddScenario = false;
};
