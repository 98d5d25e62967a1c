#include "platform/render/card/TextureOnCard.h"

#include "platform/core/Service.h"
#include "platform/render/Picture.h"
#include "platform/render/card/QualitySettings.h"

#include <bit>

using Pixels = filament::Texture::PixelBufferDescriptor;

filament::TextureSampler TextureOnCard::Sampler(const Texture& inTexture)
{
	using namespace filament;
	const QualitySettings& quality = State<QualitySettings>();
	const bool smooth = inTexture.pFilter() != TextureFilter::Nearest;
	const auto wrap = inTexture.pWrap() == TextureWrap::Repeat ? TextureSampler::WrapMode::REPEAT : TextureSampler::WrapMode::CLAMP_TO_EDGE;
	auto smaller = smooth ? TextureSampler::MinFilter::LINEAR : TextureSampler::MinFilter::NEAREST;
	if (inTexture.pMipMaps() && smooth)
		smaller = inTexture.pFilter() == TextureFilter::SmoothBetweenSizes && quality.mBlendsSizes ? TextureSampler::MinFilter::LINEAR_MIPMAP_LINEAR
																		   : TextureSampler::MinFilter::LINEAR_MIPMAP_NEAREST;
	TextureSampler sampler(smaller, smooth ? TextureSampler::MagFilter::LINEAR : TextureSampler::MagFilter::NEAREST, wrap);
	sampler.setAnisotropy(static_cast<float>(std::clamp(inTexture.pSharpness(), 1, quality.mSharpness)));
	return sampler;
}

void TextureOnCard::Upload(std::vector<uint8_t> inPixels, bool inNarrow, int inFirstRow)
{
	using filament::Texture;
	auto* pixels = new std::vector<uint8_t>(std::move(inPixels));
	const size_t width = static_cast<size_t>(mWidth), row = inNarrow ? width : width * 4;
	Pixels rows(pixels->data(), pixels->size(), inNarrow ? Texture::Format::R : Texture::Format::RGBA, Texture::Type::UBYTE,
		[](void*, size_t, void* inUser) { delete static_cast<std::vector<uint8_t>*>(inUser); }, pixels);
	mTexture->setImage(*Card::pEngine(), 0, 0, static_cast<uint32_t>(inFirstRow), static_cast<uint32_t>(width), static_cast<uint32_t>(pixels->size() / row), std::move(rows));
}

filament::Texture* TextureOnCard::Prepare(Texture& inTexture)
{
	using filament::Texture;
	const bool isPicture = inTexture.pIsPicture();
	if (!mTexture || mWidth != inTexture.pWidth() || mHeight != inTexture.pHeight())
	{
		mWidth = inTexture.pWidth();
		mHeight = inTexture.pHeight();
		const int levels = inTexture.pMipMaps() ? std::bit_width(static_cast<unsigned>(std::max(mWidth, mHeight))) : 1;
		Texture::Builder builder;
		builder.width(static_cast<uint32_t>(mWidth)).height(static_cast<uint32_t>(mHeight)).levels(static_cast<uint8_t>(levels));
		if (inTexture.pFormat() == TextureFormat::Alpha8)
			builder.format(Texture::InternalFormat::R8)
				.swizzle(Texture::Swizzle::SUBSTITUTE_ONE, Texture::Swizzle::SUBSTITUTE_ONE, Texture::Swizzle::SUBSTITUTE_ONE, Texture::Swizzle::CHANNEL_0);
		else
			builder.format(Texture::InternalFormat::RGBA8);
		if (isPicture)
			builder.usage(Texture::Usage::COLOR_ATTACHMENT | Texture::Usage::SAMPLEABLE | Texture::Usage::UPLOADABLE);
		mTarget = {};
		mTexture = builder.build(*Card::pEngine());
		mVersion = 0;
	}
	if (mVersion != inTexture.pVersion() && !isPicture)
	{
		auto [first, pixels] = inTexture.RowsToHandOver(mVersion == 0);
		Upload(std::move(pixels), inTexture.pFormat() == TextureFormat::Alpha8, first);
		if (mTexture->getLevels() > 1)
			mTexture->generateMipmaps(*Card::pEngine());
	}
	mVersion = inTexture.pVersion();
	return mTexture.Get();
}

filament::RenderTarget* TextureOnCard::PrepareTarget(Picture& inPicture)
{
	using filament::Texture;
	Prepare(inPicture);
	if (!mTarget)
	{
		mDepth = Texture::Builder().width(static_cast<uint32_t>(mWidth)).height(static_cast<uint32_t>(mHeight))
			.format(inPicture.pDepthBits() > 16 ? Texture::InternalFormat::DEPTH32F : Texture::InternalFormat::DEPTH16)
			.usage(Texture::Usage::DEPTH_ATTACHMENT).build(*Card::pEngine());
		mTarget = filament::RenderTarget::Builder().texture(filament::RenderTarget::AttachmentPoint::COLOR, mTexture.Get())
			.texture(filament::RenderTarget::AttachmentPoint::DEPTH, mDepth.Get()).build(*Card::pEngine());
	}
	return mTarget.Get();
}
