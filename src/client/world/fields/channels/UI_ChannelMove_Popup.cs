/*
 * Counts down to the channel's move time in each late frame, and at zero does what a click on the
 * automatic choice does. Initialize arms the countdown through m_Update, and the frame step
 * disarms it before it acts, so one opening starts the move by itself only once. While the player
 * infiltrates or matches a party, both choices just close the popup.
 */
using Engine;

/// <summary>This channel has few players: it counts down to a move to a livelier one, unless the player chooses himself.</summary>
public sealed class UI_ChannelMove_Popup : UIPopup, IHasDeadline
{
    public Label m_ManualAndCancleDescription;
    public Label m_AutoMoveCountDown;

    private readonly ChannelCountdown m_countdown = new(TextEnum.CHANNEL_TEXT_22);
    private bool m_Update;

    private static ChannelInformation Channel => UserDataStorage.ChannelInfo.Value;
    private static bool MustStay => SceneManager.instance.IsInfiltration || PartyMatchingManager.instance.IsPartyMatching;

    public void Initialize(bool alarm)
    {
        Owner.Active = m_Update = true;
        m_ManualAndCancleDescription.Text = TextDataTable.instance.GetText(TextEnum.CHANNEL_TEXT_25);
    }

    public override void Close() => Owner.Active = false;

    public void OnClickAuto()
    {
        if (MustStay)
            Close();
        else
            Channel.RequestChannelMoveAction(static () => Channel.ChannelChange(E_FIELD_JOIN_TYPE.REALM));
    }

    public void OnClickManual()
    {
        if (MustStay)
        {
            Close();
        }
        else if (SceneManager.instance.IsFieldScene())
        {
            Close();
            UIManager.instance.GetOrNew<UI_Channel>().RequestChannelInfo(0);
        }
    }

    protected override void EachLateFrame()
    {
        // m_Update is tested first, so the label is no longer written once the time has run out.
        if (!m_Update || m_countdown.Show(m_AutoMoveCountDown, Channel.SCChannelMoveTime) > 0)
            return;

        m_Update = false;
        OnClickAuto();
    }
}
