#include "platform/render/Camera.h"

#include "platform/render/AllOf.h"
#include "platform/render/ViewVolume.h"
#include "platform/render/card/Drawing.h"

REGISTER(Camera)

Camera::Camera()		{ AllOf<Camera>::Add(this); }
Camera::~Camera()		{ AllOf<Camera>::Remove(this); }

Rect Camera::pPixels() const
{
	const Picture* target = _Target.Get();
	const Vec2 size = target ? target->pSize() : Screen::pSize();
	return {_Viewport.x * size.x, _Viewport.y * size.y, _Viewport.mWidth * size.x, _Viewport.mHeight * size.y};
}

Vec2 Camera::HalfPicture() const
{
	const Rect pixels = pPixels();
	const float aspect = _Aspect.value_or(pixels.mHeight > 0.0f ? pixels.mWidth / pixels.mHeight : 1.0f);
	const float height = _FlatHeight ? *_FlatHeight * 0.5f : std::tan(_FieldOfView * 0.5f * cDegToRad);
	return {height * aspect, height};
}

Vec3 Camera::WorldToViewport(Vec3 inPoint) const
{
	const Vec3 seen = pTransform().pPose().Inverse() * inPoint;
	const Vec2 half = HalfPicture() * (_FlatHeight ? 1.0f : seen.z);
	if (half.x == 0.0f || half.y == 0.0f)							// beside the camera: no place in the picture
		return {0.5f, 0.5f, seen.z};
	return {0.5f + 0.5f * seen.x / half.x, 0.5f + 0.5f * seen.y / half.y, seen.z};
}

Vec3 Camera::ViewportToWorld(Vec3 inPoint) const
{
	const Vec2 half = HalfPicture() * (_FlatHeight ? 1.0f : inPoint.z);
	return pTransform().pPose() * Vec3{(inPoint.x * 2.0f - 1.0f) * half.x, (inPoint.y * 2.0f - 1.0f) * half.y, inPoint.z};
}

Vec3 Camera::ScreenToViewport(Vec3 inPoint) const
{
	const Rect pixels = pPixels();
	if (pixels.mWidth <= 0.0f || pixels.mHeight <= 0.0f)
		return inPoint;
	return {(inPoint.x - pixels.x) / pixels.mWidth, (inPoint.y - pixels.y) / pixels.mHeight, inPoint.z};
}

Vec3 Camera::ViewportToScreen(Vec3 inPoint) const
{
	const Rect pixels = pPixels();
	return {pixels.x + inPoint.x * pixels.mWidth, pixels.y + inPoint.y * pixels.mHeight, inPoint.z};
}

Vec3 Camera::WorldToScreen(Vec3 inPoint) const	{ return ViewportToScreen(WorldToViewport(inPoint)); }
Vec3 Camera::ScreenToWorld(Vec3 inPoint) const	{ return ViewportToWorld(ScreenToViewport(inPoint)); }
Ray Camera::ScreenRay(Vec2 inPoint) const		{ return ViewportRay(ScreenToViewport({inPoint.x, inPoint.y, 0.0f}).XY()); }

Ray Camera::ViewportRay(Vec2 inPoint) const
{
	const Vec3 start = ViewportToWorld({inPoint.x, inPoint.y, _Near});
	const Vec3 further = ViewportToWorld({inPoint.x, inPoint.y, _Near + 1.0f});
	return {start, (further - start).Normalised()};
}

bool Camera::Sees(const Bounds& inBounds) const
{
	return !inBounds.IsEmpty() && ViewVolume(*this).Sees(inBounds);
}

void Camera::DrawNow()
{
	Drawing::DrawNow(*this);
}

Ref<Camera> Camera::pMain()
{
	for (Camera* camera : AllOf<Camera>::Get())
		if (camera->pRuns() && camera->pObject().pTag() == "MainCamera")
			return camera;
	return {};
}

std::vector<Ref<Camera>> Camera::All()
{
	std::vector<Ref<Camera>> cameras;
	for (const Ref<Camera> camera : AllOf<Camera>::Get())
		if (camera && !camera->pObject().pTemplate())
			cameras.push_back(camera);
	return cameras;
}

ViewVolume::ViewVolume(const Camera& inCamera)
{
	const Pose pose = inCamera.pTransform().pPose();
	const Vec2 half = inCamera.HalfPicture();
	const bool flat = inCamera.pFlatHeight().has_value();
	const auto side = [&](Vec3 inInwards, Vec3 inPoint) {
		const Vec3 inwards = (pose.mRotation * inInwards).Normalised();
		return Side{inwards, inwards.Dot(pose * inPoint)};
	};
	const float slope = flat ? 0.0f : 1.0f;							// sides of a flat picture are parallel
	const float edge = flat ? 1.0f : 0.0f;
	mSides = {
		side({0.0f, 0.0f, 1.0f}, {0.0f, 0.0f, inCamera.pNear()}),
		side({0.0f, 0.0f, -1.0f}, {0.0f, 0.0f, inCamera.pFar()}),
		side({1.0f, 0.0f, slope * half.x}, {-half.x * edge, 0.0f, 0.0f}),
		side({-1.0f, 0.0f, slope * half.x}, {half.x * edge, 0.0f, 0.0f}),
		side({0.0f, 1.0f, slope * half.y}, {0.0f, -half.y * edge, 0.0f}),
		side({0.0f, -1.0f, slope * half.y}, {0.0f, half.y * edge, 0.0f})
	};
}
