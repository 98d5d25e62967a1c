#pragma once

/// Fits the drawing to what the device can do.
class QualityManager
{
public:
	static void _CanChangeQuality(bool inCan)						{ }
};
