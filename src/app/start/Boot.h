#pragma once

#include "platform/core/Routine.h"
#include "platform/scene/Component.h"

class SplashScreen;

/// Starts the publisher's part of the game behind the logo. The rest of the start doesn't wait for it, so it outlives its
/// scene.
class Boot : public Component
{
public:
	DESCRIBE(Boot, splash)

protected:
	void	Created() override;
	void	Started() override;

private:
	Routine	Run();

	Ref<SplashScreen> splash;										// may be absent
};
