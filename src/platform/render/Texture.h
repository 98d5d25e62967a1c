#pragma once

#include "platform/core/Maths.h"
#include "platform/data/Asset.h"

#include <string>
#include <vector>

class PictureFile;
struct TextureOnCard;

/// How a texture calls its pixels in lists and files. The graphics card gets `Alpha8` as it is, all others as `RGBA32`.
enum class TextureFormat
{
	Alpha8, ARGB4444, RGB24, RGBA32, ARGB32, RGB565, R16, DXT1, PVRTC_RGB2, PVRTC_RGBA2, PVRTC_RGB4, PVRTC_RGBA4, ETC_RGB4, ETC2_RGBA8
};
enum class TextureFilter { Nearest, Smooth, SmoothBetweenSizes };	// the last one blends mip maps too
enum class TextureWrap { Clamp, Repeat };

/// A picture that materials and widgets show. Pixels count from the lower left. Kept by handles: `AssetOf<Texture>`.
class Texture : public AssetObject
{
public:
	static AssetOf<Texture> Create(std::string inName, int inWidth, int inHeight, TextureFormat inFormat = TextureFormat::RGBA32, bool inMipMaps = false);
	/// From PNG or JPEG. Bytes that can't be read give an error line with the name and a loud placeholder.
	static AssetOf<Texture> FromBytes(std::string inName, Bytes inBytes);
	static AssetOf<Texture> Black();
	static AssetOf<Texture> White();
	static AssetOf<Texture> Clear();								// wholly see-through

	static std::shared_ptr<Texture> Read(const std::string& inName, Bytes inBytes);		// the same, as bundles want it

	Texture(std::string inName, int inWidth, int inHeight, TextureFormat inFormat = TextureFormat::RGBA32, bool inMipMaps = false);
	~Texture() override;

	const std::string&	pName() const								{ return mName; }
	void				pName(std::string inName)					{ mName = std::move(inName); }
	int					pWidth() const								{ return mWidth; }
	int					pHeight() const								{ return mHeight; }
	Vec2				pSize() const								{ return {static_cast<float>(mWidth), static_cast<float>(mHeight)}; }
	TextureFormat		pFormat() const								{ return mFormat; }
	virtual bool		pIsPicture() const							{ return false; }		// a camera draws into it
	size_t				pMemory() const override;					// bytes

	// Settings of the sampler.
	TextureFilter		pFilter() const								{ return mFilter; }
	void				pFilter(TextureFilter inFilter)				{ mFilter = inFilter; }
	TextureWrap			pWrap() const								{ return mWrap; }
	void				pWrap(TextureWrap inWrap)					{ mWrap = inWrap; }
	int					pSharpness() const							{ return mSharpness; }	// samples along slanted surfaces, 1 to 16
	void				pSharpness(int inSamples)					{ mSharpness = inSamples; }
	bool				pMipMaps() const							{ return mMipMaps; }

	// Pixels. What is set shows in the next drawn frame.
	Color				At(int inX, int inY) const;					// outside: the nearest one
	void				Set(int inX, int inY, Color inColor);
	Color				Sample(Vec2 inUv) const;					// smooth between pixels
	virtual const std::vector<uint8_t>& Pixels() const;				// RGBA, or one byte each for Alpha8; rows from the bottom
	void				SetPixels(std::vector<uint8_t> inPixels);	// in the same form
	void				SetPixels(int inX, int inY, int inWidth, int inHeight, const uint8_t* inPixels);	// a part, for atlases that grow
	void				Resize(int inWidth, int inHeight);			// all pixels become see-through
	Bytes				ToPng() const;

	// For this folder.
	int					BytesPerPixel() const						{ return mFormat == TextureFormat::Alpha8 ? 1 : 4; }
	uint32_t			pVersion() const							{ return mVersion; }	// rises when pixels change
	void				DecodeAhead();								// they will be needed soon
	struct Rows
	{
		int mFirst = 0;
		std::vector<uint8_t> mPixels;
	};
	Rows				RowsToHandOver(bool inAll);					// those that have changed since; keeps none that can be decoded again
	const std::shared_ptr<TextureOnCard>& OnCard();

protected:
	void FillWithPlaceholder() const;
	std::vector<uint8_t>& Change();
	void ChangedRows(int inFrom, int inEnd);

	std::string mName;
	int mWidth, mHeight;
	TextureFormat mFormat;
	TextureFilter mFilter = TextureFilter::SmoothBetweenSizes;
	TextureWrap mWrap = TextureWrap::Clamp;
	int mSharpness = 1;
	bool mMipMaps;
	mutable std::vector<uint8_t> mPixels;							// empty while only the file is kept
	std::unique_ptr<PictureFile> mFile;								// from which the pixels can be had
	uint32_t mVersion = 1;
	int mFirstChanged = 0, mEndChanged = 0;							// rows that the card doesn't have yet
	std::shared_ptr<TextureOnCard> mOnCard;
};
