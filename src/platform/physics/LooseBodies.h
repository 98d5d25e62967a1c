#pragma once

#include "platform/physics/Reports.h"
#include "platform/physics/Surroundings.h"

#include <memory>
#include <vector>

/// Moves free bodies of any shape: planks, boxes, dummies that are knocked over. Balls push them and are pushed back.
class LooseBodies
{
public:
	LooseBodies();
	~LooseBodies();

	void Step(Surroundings& ioSurroundings, const std::vector<Body*>& inBodies, Vec3 inGravity, std::vector<Report>& outReports);

	/// How much speed a push of 1 kg m/s gives to that place; any free body will do.
	float LightnessAt(const Body& inBody, Vec3 inPoint, Vec3 inDirection) const;
	/// False when the body is none of these.
	bool Push(Body& ioBody, Vec3 inPush, Vec3 inPoint);

private:
	struct World;
	std::unique_ptr<World> mWorld;									// only while there are any
};
