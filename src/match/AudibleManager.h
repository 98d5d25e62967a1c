#pragma once

#include "match/AudibleType.h"
#include "platform/scene/Component.h"

#include <optional>

/// The cards that the opponent plays against a shot.
class AudibleManager : public Component
{
public:
	static Ref<AudibleManager> Instance()							{ return {}; }		// nothing builds one yet

	Event<const std::optional<AudibleType>&> OnAudibleCardSelected;	// none: no card
};
