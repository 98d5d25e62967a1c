#pragma once

#include "platform/render/Texture.h"

/// A texture that cameras draw into: set it as `Camera::pTarget`.
class Picture : public Texture
{
public:
	static AssetOf<Picture> Create(std::string inName, int inWidth, int inHeight, int inDepthBits = 24, TextureFormat inFormat = TextureFormat::RGBA32);

	Picture(std::string inName, int inWidth, int inHeight, int inDepthBits, TextureFormat inFormat);

	bool	pIsPicture() const override								{ return true; }
	int		pDepthBits() const										{ return mDepthBits; }
	void	Clear(Color inColor = {0.0f, 0.0f, 0.0f, 0.0f});

	/// What was drawn so far, read back from the graphics card. Without a screen: the colour of the last `Clear`.
	const std::vector<uint8_t>& Pixels() const override;

	/// Copies what was drawn into a texture, which takes on this picture's size.
	void	CopyTo(const AssetOf<Texture>& outTexture) const;

	std::vector<uint8_t> PlainPixels() const;						// as the last `Clear` has left it

private:
	int mDepthBits;
	Color mClearColor{0.0f, 0.0f, 0.0f, 0.0f};
};
