#pragma once

/// Tells components when a renderer of their object enters or leaves the view of all cameras.
struct Visibility
{
	static void Update();
};
