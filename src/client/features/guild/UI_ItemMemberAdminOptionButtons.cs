/*
 * Opens for one member at a time and sends the chosen action to the guild data after a question.
 * CheckAdminButtons comes first and stores the character number, then SetPosition places the box
 * and looks the member up, and only then can a click reach Ask. Disabling the popup sets the
 * number back to 0, so the next call for the same member opens it again.
 */
using Engine;

/// <summary>What the player may do with a member, beside that member's row.</summary>
public sealed class UI_ItemMemberAdminOptionButtons : UIPopup
{
    private long m_i64CharNo;
    private GuildMemberInformation? m_memberInfo;

    public SceneObject m_goNominaate, m_goDelega, m_goDismiss;
    public Box m_panelRect;

    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    /// <summary>Opens it for a member, or closes it when it is open for him already.</summary>
    public bool CheckAdminButtons(long charNo)
    {
        if (charNo == m_i64CharNo)
        {
            SetActiveObject(false);
            return false;
        }

        SetActiveObject(true);
        m_i64CharNo = charNo;
        var (isMaster, isHelper) = (Guild.ChecktGuildAuthMaster(), Guild.IsGuildSubMaster(charNo));
        // For a guild master, a plain member gets nomination and the handing over of the guild, a
        // submaster gets dismissal and the handing over. Anyone else sees none of the three, and
        // the result is then true.
        m_goNominaate.Active = isMaster && !isHelper;
        m_goDismiss.Active = isMaster && isHelper;
        m_goDelega.Active = isMaster;
        return !isMaster;
    }

    public void SetPosition(float posY, long charNo)
    {
        m_panelRect.Place = m_panelRect.Place with { Y = posY };
        // Repeat this after each CheckAdminButtons; until then the member is still the previous
        // one, or null.
        m_memberInfo = Guild.GetInfo(m_i64CharNo);
    }

    /// <summary>With the buttons that it shows now; its box follows at the end of the frame.</summary>
    public float GetHeight() => m_panelRect.Owner.Get<LayoutGroup>()!.PreferredHeight;

    public static float GetOffSetHeight() => 0;

    public void OnClickDeport() => Ask(TextEnum.GuildInformation_20020, static member => Guild.RequestGuildKick(member.charNo));

    public void OnClickNominaate() => Ask(TextEnum.GuildInformation_20022, static member => Guild.RequestGuildSubMaster(member.userNo, member.charNo, member.char_nick));

    public void OnClickDelega() => Ask(TextEnum.GuildInformation_20025, static member => Guild.RequestGuildMasterChange(member.userNo, member.charNo, member.char_nick));

    /// <summary>
    /// Ends the submaster's post; removal from the guild is OnClickDeport.
    /// </summary>
    public void OnClickDismiss() => Ask(TextEnum.GuildInformation_20027, static member => Guild.RequestGuildSubMasterRemove(member.userNo, member.charNo, member.char_nick));

    public void OnClickClose() => SetActiveObject(false);

    public override bool OnDownBackButton()
    {
        OnClickClose();
        return true;
    }

    protected override void WhenDisabled() => m_i64CharNo = 0;

    private void Ask(TextEnum question, Action<GuildMemberInformation> act)
    {
        // The member is held by the question itself, so opening the popup for someone else does
        // not change whom the answer concerns.
        if (m_memberInfo is { } member)
            GuildWindows.Ask(question.Text(member.char_nick), () => act(member));
        SetActiveObject(false);
    }
}
