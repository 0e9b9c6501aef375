/*
 * Shows the castle war as a frame with tabs and makes each panel under m_SubPanel the first time
 * its tab is chosen. Waking requests the siege information, and tab choices are ignored until
 * OnSiegeInfo lifts the wait and selects the remembered tab. A new panel that implements
 * ICastleWar_Panel gets SelectPanel once it is shown. Indicator, castle war and skirmish events
 * refresh the attention marks on the tabs.
 */
using Engine;
using static E_SIEGE_OPEN_CONTENTS_TYPE;

/// <summary>A tab of the castle war that sets itself up once it stands in its place.</summary>
public interface ICastleWar_Panel
{
    void SelectPanel();
}

/// <summary>The frame of the castle war: five tabs, whose panels are made when they are first chosen. It waits for the castles.</summary>
public sealed class UI_CastleWar : PageScreen
{
    /// <summary>
    /// Indexed by the number of the TabType, so the enum's values must match the order of the tabs
    /// in m_TabControl.
    /// </summary>
    private readonly UIBase?[] m_SubPanels = new UIBase?[(int)TabType.Max];
    private TabType m_TabType;
    private bool m_IsWait = true;

    public UI_TabControl_Basic m_TabControl;
    public SceneObject m_SubPanel;

    public enum TabType { Info = 0, Support = 1, Admin = 2, Store = 3, Rank = 4, Max = 5 }

    public enum SurpportTabType { Battle = 0, Donate = 1, Max = 2 }

    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;

    /// <summary>
    /// Takes the wanted tab over from UIPage_CastleWar and resets it there to Info, so the next
    /// opening starts at Info unless another tab is asked for.
    /// </summary>
    public override void OnAwake()
    {
        (m_TabType, UIPage_CastleWar.TabType) = (UIPage_CastleWar.TabType, TabType.Info);
        WhileAlive.Add(PacketFlow_Siege.OnSiegeInfo, OnSiegeInfo);
        PacketFlow_Siege.Send_CS_SiegeInfo();
        WhileAlive.Add(m_TabControl.OnSelectTabEvent, OnSelectTab);
        CastleWar.IsIndicatorBidNew(true);
        CastleWar.IsIndicatorSiegeWarNew(true);
        WhileAlive.Add(IndicatorManager.CastleWarIndicatorInformation.OnNeedToCheckFreeItem, UpdateTabIndicator);
        WhileAlive.Bind(UserDataStorage.CastleWarInfo, (_, _) => UpdateTabIndicator());
        WhileAlive.Add(CastleWarIndicatorInformation.OnUpdateIndicator, UpdateTabIndicator);
        if (SiegeSkirmishManager.instance is var skirmishes && skirmishes.Exists())
        {
            WhileAlive.Add(() => skirmishes.OnContentsType += OnSiegeSkirmishContentsType, () => skirmishes.OnContentsType -= OnSiegeSkirmishContentsType);
            // The event tells only of later changes, so the present type is applied by hand.
            OnSiegeSkirmishContentsType(skirmishes.ContentsType);
        }
    }

    /// <summary>
    /// Choosing Store (3) for the first time fills slot 3, hides the other panels that exist and
    /// then lets the shop set itself up if it implements the interface. Choosing it again only
    /// switches what is visible.
    /// </summary>
    public void OnSelectTab(int tabIndex)
    {
        if (m_IsWait)
            return;

        m_TabType = (TabType)tabIndex;
        var isNew = !m_SubPanels[tabIndex].Exists();
        if (isNew)
            m_SubPanels[tabIndex] = Create(m_TabType);
        for (var i = 0; i < m_SubPanels.Length; i++)
        {
            if (m_SubPanels[i] is var panel && panel.Exists())
                panel.ShowIf(i == tabIndex);
        }
        if (isNew && m_SubPanels[tabIndex] is ICastleWar_Panel created)
            created.SelectPanel();
    }

    public void OnClickHelp() => UI_BMessageBox_Help.Show(
        TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.Siege_OutGame_Message93.Text() + TextEnum.Siege_OutGame_Message177.Text(), Align.Left, useSign: true);

    private UIBase Create(TabType tab) => tab switch
    {
        TabType.Support => New<UI_CastleWar_Support>(),
        TabType.Admin => New<UI_CastleWar_Admin>(),
        TabType.Store => New<UI_CastleWar_Shop>(),
        TabType.Rank => New<UI_CastleWarBoard_Honor>(),
        _ => New<UI_CastleWar_Info>(),
    };

    private T New<T>() where T : UIBase => UIManager.instance.New<T>(parent: m_SubPanel);

    /// <summary>
    /// m_TabType follows the player's choices, so a later answer selects the tab he is on and not
    /// the one he came in with.
    /// </summary>
    private void OnSiegeInfo()
    {
        m_IsWait = false;
        m_TabControl.SelectTabView((int)m_TabType);
    }

    private void UpdateTabIndicator()
    {
        var notices = IndicatorManager.CastleWarIndicatorInformation;
        Mark(TabType.Info, notices.IsBid || CastleWar.MayEnterSiege || CastleWar.ContentsType == HONOR_REWARD);
        Mark(TabType.Support, notices.IsSupport);
        Mark(TabType.Admin, notices.IsAdmin || CastleWar.IsIndicatorAdmin(false) || notices.IsAdminActive);
        Mark(TabType.Store, notices.IsFreeItem);
    }

    private void OnSiegeSkirmishContentsType(E_SIEGE_SKIRMISH_CONTENTS_TYPE contentsType) => Mark(TabType.Support, contentsType == E_SIEGE_SKIRMISH_CONTENTS_TYPE.SIEGE_SKIRMISH);

    private void Mark(TabType tab, bool needsAttention) => m_TabControl.SetTabButtonTagAttention((int)tab, needsAttention);
}
