/*
 * Lists the rows of the channel buff table, one slot for each buff. Initialize hands the rows to
 * the scroll view, and each slot gets its row through UpdateView. The slot passes the state
 * indexes of its buff on to its stats components, which split a state's description into title and
 * value.
 */
using Engine;

/// <summary>The buffs that channels can have, and up to how many players.</summary>
public sealed class UI_ChannelBuffInfo_Popup : UIPopup
{
    public UI_ScrollViewTemplate m_ScrollView;
    public Label m_BuffInfo;

    public void Initialize()
    {
        Owner.Active = true;
        m_ScrollView.SetData(ChannelBuffDataTable.instance.GetAll());
        m_BuffInfo.Text = TextDataTable.instance.GetText(TextEnum.CHANNEL_TEXT_11);
    }

    public override void Close() => Owner.Active = false;
}

public sealed class UI_ChannelBuffInfoSlot : ScrollViewSlot
{
    public Image m_BuffIcon;
    public Label m_BuffUseLimitUserCount;
    public UI_ChannelBuffInfoSlotStats[] m_BuffStates = [];

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not ChannelBuffData buff)
            return;

        // The limit is worked out from the selected realm's capacity and the buff's ratio, so one
        // buff can show different numbers in two realms.
        var limit = ChannelInformation.ShareOf(ChannelInfoData.CapacityFor(SceneDataTable.SelectedRealm), buff.RealmPlayerRatio);
        m_BuffIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(buff.IconName);
        m_BuffUseLimitUserCount.Text = TextDataTable.instance.GetTextFormat(TextEnum.CHANNEL_TEXT_12, limit);
        for (var i = 0; i < m_BuffStates.Length; i++)
        {
            // With three components and two states the third is hidden; states beyond the last
            // component are not shown.
            m_BuffStates[i].Owner.Active = i < buff.StateIndexs.Length;
            if (i < buff.StateIndexs.Length)
                m_BuffStates[i].SetBuffInfoSlotStats(buff.StateIndexs[i]);
        }
    }
}

/// <summary>One state of a channel buff, whose description reads "title+value".</summary>
public sealed class UI_ChannelBuffInfoSlotStats : BComponent
{
    public Label m_StatsTitle;
    public Label m_StatsValue;

    public void SetBuffInfoSlotStats(int buffIndex)
    {
        // A missing state gives one empty piece, so pieces[0] exists in every case. "Attack+10"
        // gives "Attack" and "10"; without a plus the value is empty.
        var pieces = (StateDataTable.instance.GetItemFromPool(buffIndex)?.Desc ?? "").Split('+');
        (m_StatsTitle.Text, m_StatsValue.Text) = (pieces[0], pieces.ElementAtOrDefault(1) ?? "");
    }
}
