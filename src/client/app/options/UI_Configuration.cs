using System.Numerics;
using Engine;

/// <summary>
/// The options, on a page for each kind. Every control sets its <see cref="Configuration"/> at once: there is nothing to
/// apply or to take back.
/// </summary>
[UIPrefabPath("UI_OptionSystem")]
public sealed class UI_Configuration : UIPopup
{
    private static readonly Vector2 DeveloperTabSize = new(170, 44);

    public enum ConfigType
    {
        Graphic = 0,
        Game = 1,
        Alram = 2,
        Sound = 3,
        Account = 4,
        Develop = 5,
        Count = 6,
    }

    [KeyedBy(typeof(ConfigType))] public SceneObject?[] m_uiConfigurations = [];

    /// <summary>Opens first.</summary>
    public ConfigType m_lastConfigType;
    public UI_TabControl m_uiTab;

    /// <summary>Opens the options. The player can press nothing until they are there, so he opens them once.</summary>
    public static void Show() => UIManager.instance.GetOrNewAsync<UI_Configuration>(UI_ScreenLock.UntilLoaded(ScreenLockKeys.OPEN_OPTION));

    public override void OnAwake()
    {
        Input.KeepKeys(this);
        m_uiTab.OnSelectTabEvent.Add(OnSelectTab);
        if (!ClientSettings.Current.IsDeveloper)
            return;

        // Six have less room than five.
        (m_uiTab.m_tabButtonSetting.UseCustomSize, m_uiTab.m_tabButtonSetting.Size) = (true, DeveloperTabSize);
        m_uiTab.Rebuild(force: false);
    }

    public void OnSelectTab(int tabIndex)
    {
        if (tabIndex < 0 || tabIndex >= m_uiConfigurations.Length)
            return;

        for (var i = 0; i < m_uiConfigurations.Length; i++)
            m_uiConfigurations[i].ShowIf(i == tabIndex);
    }

    protected override void WhenStarted()
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterOption);

        // While a picture is taken, the account must not get into it.
        m_uiTab.TabButtonList[(int)ConfigType.Develop].SetActiveObject(ClientSettings.Current.IsDeveloper);
        var isTakingPicture = UIManager.instance.ScreenShotMode;
        m_uiTab.TabButtonList[(int)ConfigType.Account].SetActiveObject(!isTakingPicture);
        m_uiTab.OnSelectTab((int)(isTakingPicture ? ConfigType.Game : m_lastConfigType));
    }
}
