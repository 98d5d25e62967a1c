#pragma once

#include "platform/core/Maths.h"

#include <backend/BufferDescriptor.h>
#include <filament/Engine.h>
#include <math/mat4.h>
#include <math/vec3.h>

#include <memory>
#include <utility>
#include <vector>

/// The drawing library, while drawing is started. It is right-handed and looks along -z: z is mirrored here, and the
/// order of a triangle's corners with it.
namespace Card
{
	filament::Engine* pEngine();									// none while nothing is drawn
	uint32_t pRun();												// another number after each start
	void SetEngine(filament::Engine* inEngine);

	inline filament::math::float3 Mirrored(Vec3 inPoint)			{ return {inPoint.x, inPoint.y, -inPoint.z}; }
	inline filament::math::mat4f Mirrored(const Matrix& inMatrix)
	{
		const auto& m = inMatrix.m;
		return filament::math::mat4f{
			filament::math::float4{m[0][0], m[0][1], -m[0][2], m[0][3]},
			filament::math::float4{m[1][0], m[1][1], -m[1][2], m[1][3]},
			filament::math::float4{-m[2][0], -m[2][1], m[2][2], m[2][3]},
			filament::math::float4{m[3][0], m[3][1], -m[3][2], m[3][3]}};
	}

	/// Hands over a list that lives until the drawing thread has taken it.
	template <class T>
	filament::backend::BufferDescriptor Buffer(std::vector<T> inList)
	{
		auto* list = new std::vector<T>(std::move(inList));
		return {list->data(), list->size() * sizeof(T), [](void*, size_t, void* inUser) { delete static_cast<std::vector<T>*>(inUser); }, list};
	}
}

/// Owns something on the graphics card. What an ended run of the drawing has made is gone with it.
template <class T>
class Kept
{
public:
	Kept() = default;
	Kept(T* inObject) : mObject(inObject), mRun(Card::pRun())		{ }
	Kept(Kept&& inOther) noexcept : mObject(std::exchange(inOther.mObject, nullptr)), mRun(inOther.mRun) { }
	Kept& operator=(Kept&& inOther) noexcept						{ std::swap(mObject, inOther.mObject); std::swap(mRun, inOther.mRun); return *this; }
	~Kept()
	{
		if (T* object = Get())
			Card::pEngine()->destroy(object);
	}

	T* Get() const													{ return mRun == Card::pRun() ? mObject : nullptr; }
	T* operator->() const											{ return Get(); }
	explicit operator bool() const									{ return Get() != nullptr; }

private:
	T* mObject = nullptr;
	uint32_t mRun = 0;
};
