#pragma once

#include "platform/render/Renderer.h"

/// A ribbon along points that always shows its broad side.
class Line : public Renderer
{
public:
	const std::vector<Vec3>& pPoints() const						{ return _Points; }
	void	pPoints(std::vector<Vec3> inPoints)						{ _Points = std::move(inPoints); }
	float	pWidth() const											{ return _Width; }			// metres, at the start
	void	pWidth(float inMetres)									{ _Width = inMetres; }
	Color	pStartColor() const										{ return _StartColor; }
	void	pStartColor(Color inColor)								{ _StartColor = inColor; }
	Color	pEndColor() const										{ return _EndColor; }
	void	pEndColor(Color inColor)								{ _EndColor = inColor; }

	Bounds	pBounds() const override;

	// For this folder.
	void	Build(AirMesh& outMesh) const override;
	AssetOf<Material> StandardMaterial() const override;

private:
	std::vector<Vec3> _Points;
	float _Width = 0.1f, _EndWidth = -1.0f;							// below 0: as at the start
	Color _StartColor, _EndColor;
	bool _InWorld = true;											// points are in the world, not in the object's space

	DESCRIBE(Line, BASE(Renderer), _Points, _Width, _EndWidth, _StartColor, _EndColor, _InWorld)
};
