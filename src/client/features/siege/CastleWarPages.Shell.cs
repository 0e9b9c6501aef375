/*
 * Turns an opening of the castle war page on its Support tab into the skirmish screen: OnOpenEnd
 * starts a routine that goes back from the page and opens the skirmish instead. Other tabs go to
 * the base page.
 */
using System.Collections;

public partial class UIPage_CastleWar : UIPage_NotReady
{
    public static UI_CastleWar.TabType TabType { get; set; }
    public static UI_CastleWar.SurpportTabType SurpportTabType { get; set; }
    public static int CastleInfoSelectIndex { get; set; }

    /// <summary>The skirmish is there already.</summary>
    protected override void OnOpenEnd()
    {
        if (TabType == UI_CastleWar.TabType.Support)
            UIManager.instance.StartRoutine(OpenSkirmish());
        else
            base.OnOpenEnd();
    }

    private IEnumerator OpenSkirmish()
    {
        // Keeps the page from being left inside its own OnOpenEnd.
        yield return null;
        // TabType is static; left at Support, it would divert the next opening too.
        TabType = UI_CastleWar.TabType.Info;
        m_parent.BackTo();
        UIManager.instance.Open<UI_SiegeSkirmish_Enter>();
    }
}

public partial class UI_CastleWar : UIBase
{
    public enum TabType { Info = 0, Support = 1, Admin = 2, Store = 3, Rank = 4, Max = 5 }

    public enum SurpportTabType { Battle = 0, Donate = 1 }
}

public partial class UI_CastleWarInfo_Popup : UIPopup
{
    public void SetMemberInvite(long charNo) { }
}
