/*
 * Takes the player into a skirmish from two entry windows, and lets him answer a comrade's
 * invitation. ShowGround fills an entry window and sets the rule row that Start later hands to the
 * chosen manager call. The chosen skill lives in SiegeSkirmishManager.SpecializeIndex, where 0
 * means that nothing is chosen and blocks both starting and accepting. A click on a skill button
 * only sends a request; the marks move when the server's message reaches
 * OnRecv_SC_SiegeSkirmishSpecialize.
 */
using Engine;

/// <summary>A window that leads into the skirmish, at once or with a party.</summary>
public abstract class SiegeSkirmishEntry : UIPopup
{
    public UI_SiegeSkirmish_Specialize[] m_Specialize = [];

    /// <summary>
    /// Null until ShowGround has run, and after it too when the table has no row for the index.
    /// Start passes it on as it is, so its callees must accept null.
    /// </summary>
    public SiegeSkirmishRuleData? RuleData { get; private set; }

    protected static SiegeSkirmishManager Skirmish => SiegeSkirmishManager.instance;

    private static int Tickets => PartyMatchingManager.CountOwnTickets(E_TICKET_TYPE.SIEGE_SKIRMISH);

    public void OnClickHelp() => UI_BMessageBox_Help.Show(TextEnum.OfferWallHandler_17006503.Text(), TextEnum.SKIRMISH_MSG_004.Text(), Align.Left, useSign: true);

    public void OnClickQuickStart() => Start(Skirmish.PlayQuickStart);

    public void OnClickPartyMatching() => Start(Skirmish.PlayPartyMatching);

    /// <summary>
    /// Sets RuleData even when the scene is missing; the picture and texts then keep what they had.
    /// </summary>
    protected void ShowGround(Image picture, Label name, Label description, Label players, Label tickets)
    {
        RuleData = SiegeSkirmishRuleDataTable.instance.Get(Skirmish.SiegeSkirmishTime?.RuleIndex ?? 0);
        if (RuleData is not { } rule || SceneDataTable.instance.Get(rule.MapIndex) is not { } scene)
            return;

        DungeonLooks.ShowPicture(picture, scene);
        (name.Text, description.Text, players.Text) = (scene.SceneName, scene.SceneDesc, $"{rule.PlayerCountMin}~{rule.PlayerCountMax}");
        // Two own tickets and a capacity of 5 read "2/5"; without a ticket row the part after the
        // slash stays empty.
        tickets.Text = $"{Tickets}/{TicketDataTable.instance.Get((int)E_TICKET_TYPE.SIEGE_SKIRMISH)?.TicketCapacity}";
    }

    /// <summary>
    /// The checks run in this order and the first that applies ends the attempt, so the player sees
    /// one message at a time: tickets, skill, open invitation, quest squad.
    /// </summary>
    private void Start(Action<SiegeSkirmishRuleData?> start)
    {
        var play = PartyPlayManager.instance;
        if (Tickets < 1)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.SKIRMISH_MSG_056);
        }
        else if (Skirmish.SpecializeIndex == 0)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.SKIRMISH_MSG_015);
        }
        else if (play.IsInvitedState)
        {
            // These are the parts of the remaining span and not totals: 125 seconds give 2 minutes
            // and 5 seconds.
            var left = play.EnterAbleRemainTime - NetworkManager.ServerNow;
            UI_BMessageBox.Show(TextEnum.PVP_OK.Text(), TextEnum.BATTLEFIELD_MSG_121.Text(left.Minutes, left.Seconds));
        }
        else if (PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
        {
            // The lambda reads RuleData when it is run, not when the question is asked.
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, () => start(RuleData));
        }
        else
        {
            start(RuleData);
        }
    }
}

/// <summary>The ground of the skirmish, what the player is to be good at there, and the ways into it.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeSkirmish_Enter : SiegeSkirmishEntry
{
    public Image m_MapImage;
    public Label m_MapName, m_MapDesc, m_MemberText, m_TicketText;

    public override void OnAwake()
    {
        // Who waits for his skirmish keeps what he has chosen for it.
        if (PartyMatchingManager.instance.PartyMatchType != PartyMatchingManager.PartyMatchTypes.SiegeSkirmish)
            Skirmish.SpecializeIndex = 0;
        // Must come before Mark, which compares the indexes that ShowAll gives to the buttons.
        // ShowAll ends by marking 0, so the second call brings a kept choice back.
        UI_SiegeSkirmish_Specialize.ShowAll(m_Specialize);
        UI_SiegeSkirmish_Specialize.Mark(m_Specialize, Skirmish.SpecializeIndex);
        ShowGround(m_MapImage, m_MapName, m_MapDesc, m_MemberText, m_TicketText);
    }

    public void OnRecv_SC_SiegeSkirmishSpecialize(SC_SiegeSkirmishSpecialize message) => UI_SiegeSkirmish_Specialize.Mark(m_Specialize, message.specializeIndex);
}

/// <summary>The short way back into the skirmish, with the skill that the player has chosen before.</summary>
[PlainTemplate(false)]
public sealed class UI_CastleWarResourcesEnter_Popup : SiegeSkirmishEntry
{
    public Image m_ImageMap;
    public Button m_ButtonHelp;
    public Label m_LocaleTextTitle, m_LocaleTextDescription, m_LocaleTextTicket, m_LocaleTextMember;

    public override void OnAwake()
    {
        // It may have been chosen for another character.
        PacketFlow_SiegeSkirmish.Send_CS_SiegeSkirmishSpecialize(Skirmish.SpecializeIndex);
        // Each button in the array gets the same row, so the prefab decides how many copies are
        // seen.
        UI_SiegeSkirmish_Specialize.ShowOnly(m_Specialize, Skirmish.SpecializeIndex);
        ShowGround(m_ImageMap, m_LocaleTextTitle, m_LocaleTextDescription, m_LocaleTextMember, m_LocaleTextTicket);
    }

    /// <summary>Who wants another skill chooses among all.</summary>
    public void OnClickOtherSkill()
    {
        Close();
        // When this window is created, its OnAwake sets the chosen skill back to 0, unless the
        // player is already matching for a skirmish.
        UIManager.instance.GetOrNew<UI_SiegeSkirmish_Enter>();
    }
}

/// <summary>One of the skills among which the player chooses.</summary>
public sealed class UI_SiegeSkirmish_Specialize : BComponent
{
    public Image m_ImageSkillIcon;
    public Label m_LocaleTextSkillName, m_LocaleTextSkillParam;
    public SceneObject m_Select, m_Disable;

    /// <summary>
    /// Set by Show alone; 0 on a button that has no row.
    /// </summary>
    public int SpecializeIndex { get; private set; }

    /// <summary>In the order of their table. What is not offered now stays hidden, in its place.</summary>
    public static void ShowAll(UI_SiegeSkirmish_Specialize[] buttons)
    {
        var rows = SiegeSkirmishSpecializeDataTable.instance.GetAll();
        // Buttons beyond the end of the table get null and are hidden: with six buttons and four
        // rows, the last two.
        for (var i = 0; i < buttons.Length; i++)
            buttons[i].Show(i < rows.Count ? rows[i] : null);
        Mark(buttons, 0);
    }

    /// <summary>One button is enough for the chosen one.</summary>
    public static void ShowOnly(UI_SiegeSkirmish_Specialize[] buttons, int chosen)
    {
        // If no row has the chosen index, null reaches each button and hides it.
        foreach (var button in buttons)
            button.Show(SiegeSkirmishSpecializeDataTable.instance.GetAll().FirstOrDefault(row => row.SpecializeIndex == chosen));
        Mark(buttons, chosen);
    }

    public static void Mark(UI_SiegeSkirmish_Specialize[] buttons, int chosen)
    {
        foreach (var button in buttons)
            (button.m_Select.Active, button.m_Disable.Active) = (button.SpecializeIndex == chosen, button.SpecializeIndex != chosen);
    }

    public void OnClickSpecialize()
    {
        // Compared with the manager's value, so a click on the skill already chosen sends nothing.
        if (SpecializeIndex != SiegeSkirmishManager.instance.SpecializeIndex)
            PacketFlow_SiegeSkirmish.Send_CS_SiegeSkirmishSpecialize(SpecializeIndex);
    }

    private void Show(SiegeSkirmishSpecializeData? row)
    {
        // Index and visibility are set before the skill is looked up, so they hold even when the
        // lookup below ends the method early.
        SpecializeIndex = row?.SpecializeIndex ?? 0;
        Owner.Active = row is { IsActive: true };
        if (row is null || SkillDataTable.instance.GetSkillLevelData(row.SkillLvIndex) is not { IsNotNull: true } level || SkillDataTable.instance.GetSkill(level.SkillIndex) is not { } skill)
            return;
        m_ImageSkillIcon.Sprite = DungeonLooks.SpriteOf(skill.Icon);
        (m_LocaleTextSkillName.Text, m_LocaleTextSkillParam.Text) = (skill.Name, level.Description);
    }
}

/// <summary>A comrade calls to the skirmish: the player chooses his skill and comes along, or does not.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeSkirmish_Invite : UIPopup, IHasDeadline
{
    /// <summary>
    /// The text changes once a second; looking ten times a second keeps each change, and the end,
    /// close to its moment.
    /// </summary>
    private const float CountPeriod = 0.1f;

    private float m_CountDownEndTime;
    private SC_InviteManualMatch? m_SC_InviteManualMatch;

    public Label m_TextDesc, m_TextCountDown;
    public UI_SiegeSkirmish_Specialize[] m_Specialize = [];

    public override void OnAwake()
    {
        // Forces a fresh choice for this invitation, since OnClickRequestMatch refuses 0.
        SiegeSkirmishManager.instance.SpecializeIndex = 0;
        UI_SiegeSkirmish_Specialize.ShowAll(m_Specialize);
    }

    public void SetMessage(string message) => m_TextDesc.Text = message;

    public void SetInviteManualMatch(SC_InviteManualMatch invitation) => m_SC_InviteManualMatch = invitation;

    public void SetAutoCountDown(float seconds)
    {
        m_CountDownEndTime = (float)Clock.RealTime + seconds;
        // Drops the timer of an earlier call, so that a new countdown replaces the old one and
        // does not run beside it.
        CancelTimers();
        Every(0, CountPeriod, CountDown);
    }

    public void OnClickRequestMatch()
    {
        if (SiegeSkirmishManager.instance.SpecializeIndex == 0)
        {
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.SKIRMISH_MSG_015);
            return;
        }
        if (m_SC_InviteManualMatch is not { } invitation)
            return;
        // The answer returns the key and argument of the invitation unchanged, so the stored
        // message must be the one being answered.
        PacketFlow_ManualMatch.CS_InviteResponseManualMatch(invitation.joinKey, accept: true, invitation.matchArgument);
        PartyMatchingManager.instance.SetPartyMatchState(PartyMatchingManager.PartyMatchingStateTypes.WaitManualMatchInviteResponse);
    }

    public void OnClickCancel() => PartyMatchingManager.instance.RequestPartyMatchCancel();

    public void OnRecv_SC_SiegeSkirmishSpecialize(SC_SiegeSkirmishSpecialize message) => UI_SiegeSkirmish_Specialize.Mark(m_Specialize, message.specializeIndex);

    /// <summary>It wants an answer.</summary>
    public override bool OnDownBackButton() => true;

    private void CountDown()
    {
        var left = m_CountDownEndTime - (float)Clock.RealTime;
        // Rounds up while time is left: 4.3 seconds show "5" and 0.5 show "1"; "0" appears only
        // once the deadline has passed.
        m_TextCountDown.Text = left < 0 ? "0" : $"{(int)left + 1}";
        if (left >= 0)
            return;
        // Stopped before cancelling, so that running out of time asks for the cancel once and not
        // at each further tick.
        CancelTimers();
        OnClickCancel();
    }
}
