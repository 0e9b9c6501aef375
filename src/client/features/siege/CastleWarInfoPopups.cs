/*
 * Fills the popups that list each castle's reward and each castle's tax and holder. Each popup
 * turns the rows of SiegeDataTable into data objects once, when it awakes, and hands them to its
 * scroll view, whose slots draw them in UpdateView. A slot may be given another castle later, so
 * whatever must outlast that belongs in the data object and not in the slot.
 */
using System.Numerics;
using Engine;

/// <summary>What each castle's holder gets.</summary>
public sealed class UI_CastleWarRewardInfo_Popup : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollView;

    public override void OnAwake() => m_ScrollView.SetData(SiegeDataTable.instance.GetAll().Select(static castle => new CastleWarRewardInfoData(castle)).ToList());

    public void OnClickHelp() =>
        UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.Siege_OutGame_Message171.Text(), Align.Left, useSign: true);
}

public sealed class CastleWarRewardInfoData(SiegeData castle)
{
    public SiegeData SiegeData { get; } = castle;

    /// <summary>How far its rewards are scrolled, while another castle has their row.</summary>
    public Vector2 LocalPosition { get; set; }
}

public sealed class UI_CastleWarRewardInfoScrollItem : ScrollViewSlot
{
    /// <summary>
    /// The row drawn last, kept so that its scroll position can be stored when the next one
    /// arrives.
    /// </summary>
    private CastleWarRewardInfoData? m_CastleWarRewardInfoData;

    public Image m_IamgeBg;
    public Label m_TextTitleCastle;
    public UI_ScrollViewTemplate m_ScrollView;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleWarRewardInfoData { SiegeData: var castle } row)
            return;
        // This must come before the new rewards are set, while the inner view still stands where
        // the former castle's row was left. If the same row is drawn again, its position is stored
        // here and put back below, so it does not jump.
        if (m_CastleWarRewardInfoData is { } former)
            former.LocalPosition = m_ScrollView.NormalizedPosition;
        m_CastleWarRewardInfoData = row;
        ItemLooks.SetSprite(m_IamgeBg, castle.Icon);
        m_TextTitleCastle.Text = PacketFlow_Siege.NameOf(castle.SiegeIndex);
        m_ScrollView.SetData(UI_RewardPopupUtility.Expand(new(castle.RewardType, castle.RewardRefIndex, castle.RewardAmount)));
        // Set after the rewards, so that the position applies to this castle's content. A row not
        // shown before starts at zero.
        m_ScrollView.NormalizedPosition = row.LocalPosition;
    }

    /// <summary>
    /// An item that is no RewardItem reaches the popup as null.
    /// </summary>
    protected override void WhenCreated() => m_ScrollView.SetOnClickSlot(static (_, item) => UI_RewardPopup.Show(item as RewardItem, true, null));
}

/// <summary>What a guild can win in the castle war, and how.</summary>
public sealed class UI_CastleWarGiftInfo_Popup : UIPopup;

/// <summary>The ground of a siege: the camps, the gate and the core.</summary>
public sealed class UI_CastleWarMapview_Popup : UIPopup;

/// <summary>The castles with their taxes and holders.</summary>
public sealed class UI_CastleWarSiegeTax_Popup : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollView;

    /// <summary>
    /// Pairs each table row with the castle's current information by its siege index. Nothing here
    /// builds the pairs again while the popup is open.
    /// </summary>
    public override void OnAwake() => m_ScrollView.SetData(SiegeDataTable.instance.GetAll()
        .Select(static castle => new CastleWarSiegeTaxData(castle, UserDataStorage.CastleWarInfo.Value.SiegeInfoDic.GetValueOrDefault(castle.SiegeIndex))).ToList());
}

public sealed record CastleWarSiegeTaxData(SiegeData SiegeData, SiegeInfo SiegeInfo);

public sealed class UI_CastleWarSiegeTaxScrollItem : ScrollViewSlot
{
    public Image m_Image, m_ImageRealm;
    public Label m_TextTitle, m_TextTax, m_TextGuildLv, m_TextGuildName, m_TextMaster;
    public SceneObject m_Info, m_InfoNone;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleWarSiegeTaxData { SiegeData: var row, SiegeInfo: var castle })
            return;
        ItemLooks.SetSprite(m_Image, row.Icon);
        m_TextTitle.Text = PacketFlow_Siege.NameOf(row.SiegeIndex);
        // The rate comes from the castle's current information, not from the Tax of its table row;
        // 5 is shown as 5%.
        m_TextTax.Text = FormattableString.Invariant($"{castle.tax}%");
        // Owner number 0 stands for no holder, and exactly one of the two objects is active.
        m_Info.Active = castle.ownerGuildNo != 0;
        m_InfoNone.Active = castle.ownerGuildNo == 0;
        // The realm and the labels below are then left with whatever an earlier castle wrote to
        // them.
        if (castle.ownerGuildNo == 0)
            return;
        CastleWarLooks.ShowRealm(m_ImageRealm, castle.ownerGuildRealm);
        m_TextGuildLv.Text = CastleWarLooks.Level(castle.ownerGuildLevel);
        m_TextGuildName.Text = castle.ownerGuildName;
        m_TextMaster.Text = CastleWarLooks.LevelAndName(castle.ownerGuildMasterLevel, castle.ownerGuildMasterNick);
    }
}
