#pragma once

#include "framework/core/Singleton.h"

/// How many fans come and how much they move.
class CrowdManager : public Singleton<CrowdManager>
{
public:
	Event<float> OnExcitementUpdate;

	float	Excitement() const										{ return _excitement; }
	void	ScenarioInitialized()									{ }

protected:
	void Created() override;

private:
	float _excitement = 0.0f;

	DESCRIBE(CrowdManager, BASE(BaseBehaviour))
};
