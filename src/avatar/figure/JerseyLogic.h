#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/render/Material.h"
#include "platform/render/Picture.h"
#include "player/configuration/records/CustomJerseyColor.h"

class Camera;
class Label;
class Shirt;

/// Films the player's name and number and lays the picture over the back of his shirt.
///
/// Two labels stand in a scene of their own, off the screen. Their cameras only run for the few frames of a capture; the
/// picture stays.
class JerseyLogic : public BaseBehaviour
{
public:
	void	Init();													// the cameras run
	void	Deinit();												// they rest, and a capture ends
	void	ToggleCapture(bool inToggle)							{ inToggle ? Init() : Deinit(); }

	// These wait for the shirt's look.
	void	SetJerseyTexture(Ref<Shirt> inJersey);					// the shirt that carries the picture from now on
	void	SetJerseyTextureWithData(Ref<Shirt> inJersey, const std::string& inName, const std::string& inNumber);
	void	StartJerseyCaptureWithData(Ref<Shirt> inJersey, const std::string& inName, const std::string& inNumber);	// the cameras go on running

	void	UpdateJerseyName(const std::string& inNameText);
	void	UpdateJerseyNumber(const std::string& inNumberText);
	void	UpdateJerseyColor(CustomJerseyColor inColor);			// of their edge: the texts bring their own along
	void	Refresh();
	void	JustRefresh(Ref<Shirt> inJersey);						// if it has another cut than the one before

	Routine	WaitForTextureLoad(Ref<Shirt> inJersey, Callback<> inOnComplete);
	Routine	QuickSnapShot(Ref<Shirt> inJersey);

	const AssetOf<Picture>& jerseyRenderTexture() const				{ return _jerseyRenderTexture; }

	Ref<Camera> jerseyUICamera, jerseyTextureCamera;				// the first is only needed where labels have one of their own
	Ref<Label> jerseyNameLabel, jerseyNumberLabel;
	int renderTextureWidth = 1024, renderTextureHeight = 1024;
	bool isBen = false;												// shirts stay without name and number
	Ref<SceneObject> hoodieCamPos;									// where the camera stands for hoodies

	DESCRIBE(JerseyLogic, BASE(BaseBehaviour), jerseyUICamera, jerseyTextureCamera, jerseyNameLabel, jerseyNumberLabel, renderTextureWidth, renderTextureHeight, isBen, hoodieCamPos)

protected:
	void	Created() override;
	void	AppPaused(bool inPaused) override;

private:
	void	Capture(Ref<Shirt> inJersey);							// in place of one that still waits
	void	Write(const std::string& inName, const std::string& inNumber);
	void	Cover(Ref<Shirt> inJersey) const;
	void	PlaceCamera();
	Routine	Refill();

	AssetOf<Material> jersyMat;										// lies over the cloth
	AssetOf<Picture> _jerseyRenderTexture;
	Ref<Shirt> _jersey;
	RoutineHandle mCapture;
};
