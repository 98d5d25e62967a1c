#include "avatar/figure/JerseyLogic.h"

#include "avatar/articles/Shirt.h"
#include "platform/render/Camera.h"
#include "platform/render/Graphics.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Label.h"

REGISTER(JerseyLogic)

void JerseyLogic::Created()
{
	BaseBehaviour::Created();
	for (const Ref<Camera>& camera : {jerseyUICamera, jerseyTextureCamera})
		if (camera)
			camera->pEnabled(false);
	_jerseyRenderTexture = Picture::Create("Jersey", renderTextureWidth, renderTextureHeight, 16, TextureFormat::ARGB32);
	jersyMat = Material::Create("Unlit/Tinted Picture", "Jersey");
	jersyMat->pMainTexture(_jerseyRenderTexture);
}

void JerseyLogic::Init()
{
	if (jerseyTextureCamera)
	{
		jerseyTextureCamera->pTarget(_jerseyRenderTexture);
		jerseyTextureCamera->pEnabled(true);
	}
	if (jerseyUICamera)
		jerseyUICamera->pEnabled(true);
}

void JerseyLogic::Deinit()
{
	mCapture.Stop();												// shirts that still load go on
	if (jerseyTextureCamera)
	{
		jerseyTextureCamera->pEnabled(false);						// first: without a target it would film onto the screen
		jerseyTextureCamera->pTarget({});
	}
	if (jerseyUICamera)
		jerseyUICamera->pEnabled(false);
}

// Captures -----------------------------------------------------------------------------------------------------------

Routine JerseyLogic::WaitForTextureLoad(Ref<Shirt> inJersey, Callback<> inOnComplete)
{
	while (inJersey && !inJersey->isLoaded)
		co_await NextFrame{};
	if (inJersey)
		inOnComplete();
}

Routine JerseyLogic::QuickSnapShot(Ref<Shirt> inJersey)
{
	if (isBen)
		co_return;
	Init();
	do
		co_await EndOfFrame{};
	while (!inJersey || !inJersey->GetSkinnedMeshRenderer());
	const int64_t before = Graphics::pNumbers().mPictures;
	while (Graphics::pHasScreen() && Graphics::pNumbers().mPictures < before + 2)		// a slow card leaves out frames
		co_await EndOfFrame{};
	Cover(inJersey);
	co_await EndOfFrame{};
	Deinit();
}

void JerseyLogic::Capture(Ref<Shirt> inJersey)
{
	mCapture.Stop();
	mCapture = StartRoutine(QuickSnapShot(inJersey));
}

/// Only shirts of one piece of cloth have room for it.
void JerseyLogic::Cover(Ref<Shirt> inJersey) const
{
	SkinnedRenderer& renderer = *inJersey->GetSkinnedMeshRenderer();
	auto materials = renderer.SharedMaterials();
	if (materials.size() == 2)
		materials.back() = jersyMat;
	else if (materials.size() == 1)
		materials.push_back(jersyMat);
	renderer.SetMaterials(std::move(materials));
}

void JerseyLogic::SetJerseyTexture(Ref<Shirt> inJersey)
{
	_jersey = inJersey;
	StartRoutine(WaitForTextureLoad(inJersey, {*this, [this, inJersey] {
		if (inJersey != _jersey)									// another one was put on meanwhile
			return;
		PlaceCamera();
		Capture(inJersey);
	}}));
}

void JerseyLogic::SetJerseyTextureWithData(Ref<Shirt> inJersey, const std::string& inName, const std::string& inNumber)
{
	StartRoutine(WaitForTextureLoad(inJersey, {*this, [this, inJersey, inName, inNumber] {
		Write(inName, inNumber);
		SetJerseyTexture(inJersey);
	}}));
}

void JerseyLogic::StartJerseyCaptureWithData(Ref<Shirt> inJersey, const std::string& inName, const std::string& inNumber)
{
	StartRoutine(WaitForTextureLoad(inJersey, {*this, [this, inName, inNumber] {
		Write(inName, inNumber);
		Init();
	}}));
}

void JerseyLogic::Write(const std::string& inName, const std::string& inNumber)
{
	if (jerseyNameLabel)
		jerseyNameLabel->pText(inName);
	if (jerseyNumberLabel)
		jerseyNumberLabel->pText(inNumber);
}

void JerseyLogic::UpdateJerseyName(const std::string& inNameText)
{
	if (jerseyNameLabel)
		jerseyNameLabel->pText(inNameText);
	Refresh();
}

void JerseyLogic::UpdateJerseyNumber(const std::string& inNumberText)
{
	if (jerseyNumberLabel)
		jerseyNumberLabel->pText(inNumberText);
	Refresh();
}

/// Black letters would run together with a dark one.
void JerseyLogic::UpdateJerseyColor(CustomJerseyColor inColor)
{
	for (const Ref<Label>& label : {jerseyNameLabel, jerseyNumberLabel})
		if (label)
			label->pOutlineColor(Color::FromHex(inColor == CustomJerseyColor::BLACK ? 0xFFFFFF : 0x1F1F24, label->pOutlineColor().a));
	Refresh();
}

void JerseyLogic::Refresh()											{ Capture(_jersey); }

/// On hoodies the hood hangs over the place of the name.
void JerseyLogic::PlaceCamera()
{
	const bool isHoodie = _jersey && _jersey->subCategory == GameItem::Subcategory::Hoodie && hoodieCamPos;
	if (jerseyTextureCamera)
		jerseyTextureCamera->pTransform().pLocalPosition(isHoodie ? hoodieCamPos->pTransform().pLocalPosition() : Vec3());
}

void JerseyLogic::JustRefresh(Ref<Shirt> inJersey)
{
	if (!inJersey || (_jersey && _jersey->subCategory == inJersey->subCategory))
		return;
	_jersey = inJersey;
	PlaceCamera();
	Refresh();
}

void JerseyLogic::AppPaused(bool inPaused)
{
	if (!inPaused)
		StartRoutine(Refill());
}

/// Phones may lose what was filmed while the game slept, and bring the picture's memory back some frames late.
Routine JerseyLogic::Refill()
{
	constexpr int cLast = 120, cEvery = 30;							// frames
	for (int i = 0; i <= cLast && _jersey && _jersey->GetSkinnedMeshRenderer(); ++i)
	{
		if (i % cEvery == 0)
			co_await QuickSnapShot(_jersey);
		co_await NextFrame{};
	}
}
