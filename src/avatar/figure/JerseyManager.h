#pragma once

#include "framework/core/Singleton.h"
#include "player/configuration/records/CustomJerseyColor.h"

class JerseyLogic;
class Shirt;

/// The player's name and number on his shirt: what they say, and in which colour. Whoever dresses the player tells it the
/// new shirt. Without a rig that films them, shirts stay plain.
class JerseyManager : public Singleton<JerseyManager>
{
public:
	static constexpr const char* JERSEY_NAME_KEY = "Jersey_Name_Key";
	static constexpr const char* JERSEY_NUMBER_KEY = "Jersey_Number_Key";
	static constexpr const char* JERSEY_COLOR_KEY = "Jersey_Color_Key";

	static std::string	jerseyName();
	static std::string	jerseyNumber();
	static CustomJerseyColor jerseyColor();

	static void			SetJerseyTexture(Ref<Shirt> inJersey);		// the texts stay
	static void			SetJerseyTextureWithData(Ref<Shirt> inJersey, const std::string& inName, const std::string& inNumber, CustomJerseyColor inColor, float inDelay /* seconds */);
	static void			ToggleCaptureSystem(bool inToggle);
	static void			RefreshJerseyText();
	static void			UpdateJerseyName(const std::string& inName);
	static void			UpdateJerseyNumber(const std::string& inNumber);		// "00" when empty
	static void			SetJerseyColor(CustomJerseyColor inColor);

	void				SaveToDatabase();							// and to the profile
	bool				IsDefaultJerseyName();

	Ref<JerseyLogic> jerseyLogic;

	DESCRIBE(JerseyManager, BASE(BaseBehaviour), jerseyLogic)

protected:
	void				Created() override;

private:
	static Ref<JerseyLogic> Rig();									// or none
	Routine				DelayedJerseySet(Ref<Shirt> inJersey, float inDelay);
};
