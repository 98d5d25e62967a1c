#pragma once

#include "platform/device/OutsideService.h"

/// Films that fill the screen. Absent: not played.
class VideoScreen : public OutsideService<VideoScreen>
{
public:
	/// A file or an address. Tells at the film's end whether it was played; at once, inside the call, when it can't be.
	virtual void Play(const std::string& inFilm, const Callback<bool>& inEnded) { inEnded(false); }
};
