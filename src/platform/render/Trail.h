#pragma once

#include "platform/render/Renderer.h"

#include <deque>

/// A ribbon behind a moving object. Switched on, it begins anew where the object is, also when it was off for less than a frame.
class Trail : public Renderer
{
public:
	void	Clear();
	float	pTime() const											{ return _Time; }			// seconds until a piece of it is gone
	void	pTime(float inSeconds)									{ _Time = inSeconds; }
	Color	pStartColor() const										{ return _StartColor; }		// at the object
	void	pStartColor(Color inColor)								{ _StartColor = inColor; }
	Color	pEndColor() const										{ return _EndColor; }
	void	pEndColor(Color inColor)								{ _EndColor = inColor; }
	float	pWidth() const											{ return _StartWidth; }
	void	pWidth(float inMetres)									{ _StartWidth = inMetres; }
	int		pCount() const											{ return static_cast<int>(mPoints.size()); }

	Bounds	pBounds() const override;

	// For this folder.
	void	Advance();												// once a frame
	void	Build(AirMesh& outMesh) const override;
	AssetOf<Material> StandardMaterial() const override;

protected:
	void Enabled() override;

private:

	struct Point
	{
		Vec3 mPosition;
		double mTime = 0.0;											// game time at which it was there
	};
	Vec3 Head() const;

	float _Time = 0.5f, _StartWidth = 0.1f, _EndWidth = 0.0f, _LeastStep = 0.05f;	// metres between points
	Color _StartColor, _EndColor{1.0f, 1.0f, 1.0f, 0.0f};
	std::deque<Point> mPoints;										// the newest first

	DESCRIBE(Trail, BASE(Renderer), _Time, _StartWidth, _EndWidth, _LeastStep, _StartColor, _EndColor, METHOD(Clear))
};
