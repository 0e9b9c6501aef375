using System.Globalization;
using Brask.UI;
using Engine;

// The account service's own screens, and the question whether to leave.
public partial class PlatformZelqo
{
    private Rect m_SaveRect;

    /// <summary>Whether power saving was allowed before the support screen opened.</summary>
    public bool SaveAllowReduceValue { get; private set; }

    /// <summary>The back key was pressed and nothing on the screen wanted it.</summary>
    public void OnAppQuitEvent()
    {
        var scenes = SceneManager.instance;
        var plays = scenes.Exists() && !GameAppPrePlay.IsPrePlay;
        if (plays && !CanQuitFrom(scenes.CurrentScene))
        {
            if (Loaded.First<UI_PlayButtonSystem>() is var buttons && buttons.Exists())
                buttons.OnClick_PrevFieldEvent();
        }
        else if (m_Account is not null)
        {
            m_Account.ShowEndingBanner(this);
        }
        else
        {
            EndingBanner.Show(this);
        }
    }

    public void OnEndingBannerExit() => Host.Current.Quit();

    public void OnActionPerformedResult(LumoxResult result)
    {
        if (result.requestTag == LumoxRequestTypeTag.LumoxRequestTypePlateClosed && GameApp.instance is var app && app.Exists())
            app.PowerManager.AllowReduce = SaveAllowReduceValue;
        OfferWallHandler.instance.OnActionPerformedResult(result);
    }

    /// <summary>Opens the support screen, with what support needs to know. It is read for long: the screen does not dim.</summary>
    public void ShowPlate()
    {
        if (m_Account is null)
            return;

        const string Unknown = "realm info error";
        var account = UserDataStorage.AccountInfo.Value;
        var power = GameApp.instance.PowerManager;
        (SaveAllowReduceValue, power.AllowReduce) = (power.AllowReduce, false);
        m_Account.ShowPlate(0, new LumoxCSInfo
        {
            ["CharacterName"] = account.SelectedRealm?.NickName ?? Unknown,
            ["CharacterID"] = account.SelectedRealm is null ? Unknown : account.SelectedCharacterNumber.ToString(CultureInfo.InvariantCulture),
            ["ServerInfo"] = Preferences.Get(SystemDefine.RECENT_SERVER_NAME, ""),
            ["ClientVersion"] = $"Ver.<{OrlinClientVer.ApplicationVersion}>",
            ["MarketInfo"] = nameof(E_MARKET.NONE),
        }, this);
    }

    public void ShowNotice() => m_Account?.ShowNotice();

    public void ShowFAQ() => m_Account?.ShowFAQ();

    public void StartWebShop() => m_Account?.ShowWebShop();

    public void ShareGame() => m_Account?.Share("CorvanePlay", "Come Together", PublisherAddress);

    public void OpenWebUrl(string title, string url) => m_Account?.ShowWeb(title, url);

    public void ShowCoolingOffInfo()
    {
        if (ClientConfigDataTable.instance.Get(ClientConfigData.Keys.CoolingOffInfoURL) is { } address)
            m_Account?.ShowWeb("Shop", UtilCode.ResolveWebAddress(address.RawValue));
    }

    /// <summary>Shows a page in a part of the screen.</summary>
    public void OpenCustomWeb(string url, Rect rect)
    {
        if (m_Account is null)
            return;

        if (m_SaveRect == rect)
        {
            m_Account.GoCustomWebUrl(url);
            return;
        }

        m_SaveRect = rect;
        var margins = new TrelkPInset(Round(rect.X), Round(rect.Y), Round(rect.Width), Round(rect.Height));
        m_Account.ShowCustomWeb(margins, () =>
        {
            // Closed again before there was room for it.
            if (m_SaveRect == rect)
                m_Account.GoCustomWebUrl(url);
        });

        static int Round(float value) => (int)MathF.Round(value);
    }

    public void CloseCustomWeb()
    {
        if (m_Account is null || m_SaveRect == default)
            return;

        m_SaveRect = default;
        m_Account.CloseCustomWeb();
    }

    public void ShowAchievement()
    {
        if (IsEnableGamePlatform())
            m_Account!.showAchievement(this);
    }

    public void DoneAchievement(string id)
    {
        if (IsEnableGamePlatform())
            m_Account!.unlockAchievement(id);
    }

    public void SetAchievement(string id, int steps) => m_Account?.setStepsAchievement(id, steps);

    public void IncrementAchievement(string id, int increment) => m_Account?.incrementAchievement(id, increment);

    /// <summary>The moment of a notice that the device shows by itself.</summary>
    public static LumoxNotificationTime ToLumoxNotificationTime(DateTime date) =>
        new(date.Year, date.Month, date.Day, date.Hour, date.Minute, date.Second);

    /// <summary>From a dungeon or a battle the way leads back to the field first.</summary>
    private static bool CanQuitFrom(SceneData? scene) =>
        scene is null || scene.Type is SceneData.SceneType.Field or SceneData.SceneType.Town || scene.SceneFileName is "Main" or "Intro" or "CreateCharacter";
}
