#pragma once

#include "framework/assets/PlatformUtilities.h"
#include "platform/data/DataAsset.h"

/// One text for each environment, of which the running one counts.
struct EnvironmentVars
{
	struct EnvironmentVarData
	{
		PlatformUtilities::Environment _Environment{};
		std::string _Value;
		DESCRIBE(EnvironmentVarData, AS_NAME(_Environment), _Value)
	};
	std::vector<EnvironmentVarData> _Values;

	std::string Value() const;										// empty, with an error line, when there is none
	DESCRIBE(EnvironmentVars, _Values)
};

struct ProductInfo
{
	PlatformUtilities::Platform Platform{};
	std::string Version;											// "1.0"
	DESCRIBE(ProductInfo, AS_NAME(Platform), Version)
};

/// What the publisher's services know the game by. An address left empty means that nothing is sent there.
struct PublisherSettings
{
	std::string attributionApiKey, crashReportAppKey;
	std::vector<std::string> bannerAdUnits, interstitialAdUnits, rewardedVideoAdUnits;
	std::string googleWebClientID;									// of the game, for sign-ins
	std::string _ServiceAddress;									// promotions of other games
	std::string _TrackingAddress;									// events and advert impressions
	std::string _WebAddress;										// for players: privacy policy and shared links

	DESCRIBE(PublisherSettings, attributionApiKey, crashReportAppKey, bannerAdUnits, interstitialAdUnits, rewardedVideoAdUnits, googleWebClientID, _ServiceAddress,
		_TrackingAddress, _WebAddress)
};

/// Name, version, addresses and keys of the product: the built-in resource "ProductSettings".
///
/// The shipped file "product.json" may hold other values for some of its members. The repository leaves that file out:
/// it is the place for keys that not everybody should see.
class ProductSettings : public DataAsset
{
public:
	static Ref<ProductSettings>	pInstance();						// none, with a log line, without the resource
	static void			Init()										{ pInstance(); }

	static std::string	GetProductVersion();						// "1.0" when the settings hold none
	static int			GetProductVersion(int inIndex);				// one of its numbers; 0 when there is none
	static std::string	GetVersionInfo();							// "v 1.0-1"
	static std::string	GetCDNPath();								// folder of this platform's downloads
	static std::string	CDNPaths();
	static std::string	S3Bucket();

	const ProductInfo*	GetCurrentProductInfo() const;				// none, with a log line, when the platform isn't listed
	const ProductInfo&	pCurrentPlatform();							// makes one of version "1.0" then

	std::string _AppName;
	std::string _StorePage;											// address of the game in the platform's store; may be empty
	std::string _SupportMail;										// address
	std::string _BackendAddress;									// of the web service
	std::string _SecretKey;											// signs requests to the backend
	std::string _ConsolePassword;									// MD5 of the one that opens the developer console
	std::string _ConsoleEnablePattern;								// numbers of touches, one after the other, that do the same
	std::string _HashSalt;
	std::string _ScramblerKey;										// changing it loses what was stored under scrambled keys
	bool _LoadSceneBundlesInEditor = false;
	std::vector<std::string> _NonBundledLevels{"Startup"};			// scenes that are built in
	std::string _BuildNumber = "1";
	EnvironmentVars _S3Buckets, _CDNPaths;
	std::string ContentFolderInBucket;
	std::vector<std::string> _PictureHosts;							// parts of addresses at which the social network keeps pictures
	std::vector<ProductInfo> Products;								// one for each platform
	std::string FLURRY_IOS_ID, FLURRY_ANDROID_ID;					// keys of the analytics service
	std::string TWITTER_CONSUMER_KEY, TWITTER_CONSUMER_SECRET;
	std::string ITUNES_APP_ID;
	std::string _TotalMedalsLeaderboard, _TotalCashLeaderboard;		// their ids at the platform's games service
	PublisherSettings _Publisher;

	DESCRIBE(ProductSettings, _AppName, _StorePage, _SupportMail, _BackendAddress, _SecretKey, _ConsolePassword, _ConsoleEnablePattern, _HashSalt, _ScramblerKey,
			 _LoadSceneBundlesInEditor, _NonBundledLevels, _BuildNumber,
			 _S3Buckets, _CDNPaths, ContentFolderInBucket, _PictureHosts, Products, FLURRY_IOS_ID, FLURRY_ANDROID_ID, TWITTER_CONSUMER_KEY, TWITTER_CONSUMER_SECRET, ITUNES_APP_ID,
			 _TotalMedalsLeaderboard, _TotalCashLeaderboard, _Publisher)

private:
	std::optional<ProductInfo> mCurrentPlatform;
};
