#pragma once

/// What the crowd does.
class CrowdManager
{
public:
	static void HandleScenarioInitialized()							{ }
};
