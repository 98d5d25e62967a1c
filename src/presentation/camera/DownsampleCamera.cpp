#include "presentation/camera/DownsampleCamera.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/render/Camera.h"
#include "platform/render/Canvas.h"

REGISTER(SendRenderTextureToCamera)
REGISTER(DownsampleCamera)

void SendRenderTextureToCamera::AfterFrame()
{
	const auto camera = Get<Camera>();
	if (!camera || !camera->pRuns() || !m_renderTexture)
		return;
	Canvas& canvas = Canvas::Of(*camera);
	const Rect view = canvas.pView();
	const Canvas::Vertex corners[] = {{{view.x, view.y}, {0.0f, 0.0f}}, {{view.Right(), view.y}, {1.0f, 0.0f}}, {{view.Right(), view.Top()}, {1.0f, 1.0f}}, {{view.x, view.Top()}, {0.0f, 1.0f}}};
	constexpr uint32_t indices[] = {0, 1, 2, 0, 2, 3};
	canvas.Clear();
	canvas.Add(corners, indices, m_renderTexture);
}

void SendRenderTextureToCamera::Disabled()
{
	if (const auto camera = Get<Camera>())
		Canvas::Of(*camera).Clear();
}

void DownsampleCamera::Created()
{
	m_sourceCam = Get<Camera>();
	SceneObject& helper = SceneObject::Create("DownsampleCameraHelper", pObject());
	m_outputCam = helper.Add<Camera>([](Camera& camera) {
		camera.pEnabled(false);
		camera.pMask(0);
		camera.pClear(ClearMode::Nothing);
	});
	m_sender = helper.Add<SendRenderTextureToCamera>();
	MakeTexture();
	if (m_debugToggleEveryScenario)
		ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool) { mIsOddScenario = !mIsOddScenario; });
}

void DownsampleCamera::MakeTexture()
{
	mPicture = Picture::Create("Downsampled", m_textureWidth, m_textureHeight, m_textureDepthBufferBPP, m_textureFormat);
	m_sender->m_renderTexture = mPicture;
}

void DownsampleCamera::AfterFrame()
{
	if (std::exchange(m_debugClickToRecreateTexture, false))
		MakeTexture();
	if (m_debugToggleEveryScenario && mIsOddScenario)
		return DrawDirectly();
	m_sourceCam->pTarget(mPicture);
	m_outputCam->pEnabled(true);
	m_outputCam->pOrder(m_sourceCam->pOrder());
}

void DownsampleCamera::DrawDirectly()
{
	if (m_sourceCam)
		m_sourceCam->pTarget({});
	if (m_outputCam)
		m_outputCam->pEnabled(false);
}

void DownsampleCamera::Destroyed()
{
	DrawDirectly();
	if (m_sender)
		m_sender->pObject().Destroy();
}
