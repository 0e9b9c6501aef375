/*
 * Runs the popup that stands while the player is dead. OnAwake subscribes to the server's reply,
 * InitPlayerDead does the opening work once, and UpdateView redraws killer, notice and buttons in
 * that order. It goes through Dismiss, either on a successful reply or when EachFrame finds the
 * player alive or the Holy War over. WhenDestroyed drops the subscription and, only if
 * InitPlayerDead had run, gives back the layers and the map indicator. Cards are ReviveGroupItems,
 * whose visible state lives in their scene objects.
 */
using Engine;
using SceneType = SceneData.SceneType;

/// <summary>
/// Opens when the player has died: it names the killer, offers the ways back that the scene allows, and goes when he lives.
/// </summary>
public sealed partial class UI_GameResult_Popup : UIPopup, IHasDeadline
{
    /// <summary>
    /// Built from the class name, so renaming the class also changes the name handed to OnCloseUi.
    /// </summary>
    private const string ScreenName = nameof(UI_GameResult_Popup) + SceneObject.CopySuffix;

    /// <summary>
    /// Null until InitPlayerDead; WhenDestroyed calls its Restore.
    /// </summary>
    private MyLayerController? m_MyLayerController;
    /// <summary>
    /// Made once in OnAwake for the scene of that moment, and null where Create has none to give.
    /// </summary>
    private ReviveContext? m_ReviveContext;
    private LivingObject? m_KillerObject;
    /// <summary>
    /// Guards the opening work against a second run, and tells WhenDestroyed whether there is
    /// anything to restore.
    /// </summary>
    private bool m_Initialized;

    public Label m_TitleText, m_serverName, m_AlarmText, m_RemainAutoReviveTimeText, m_ReviveTicketCountText, m_CashText, m_AccountCashText, m_textNearTitle;
    public SceneObject m_ReviveTicketCount, m_GroupCurrenty;
    public ReviveGroupItems m_ReviveHearGroup, m_ReviveHearGroupInSiege, m_ReviveBattleFieldGroup;
    public ReviveGroupItems m_ReviveNearGroup, m_ReviveCampGroup, m_ReviveConflictGroup, m_ExitGroup;

    /// <summary>Stands in for the battlefield's button while the cash is short.</summary>
    public Button m_BattleFieldDisableButton;
    public Label m_BattleFieldDisableButtonText;

    private static SceneType Scene => SceneManager.instance.GetSceneType();
    /// <summary>
    /// May be null or already destroyed, so test it with Exists() before use.
    /// </summary>
    private static CharacterObject? Player => CharacterManager.instance.Player;
    private static BattleInformation Battle => UserDataStorage.BattleInfo;
    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;

    private static bool DiedInFieldBossParty => Player.Exists() && Player.DiedInFieldBossParty;
    private static bool IsInFieldBossBattle => DiedInFieldBossParty || FieldManager.instance.IsFieldBossOpenAndInvolved;
    private static bool IsInInstance => Scene == SceneType.Dungeon || SceneManager.instance.IsRaidTypeScene();

    public override void OnAwake()
    {
        m_RemainAutoReviveTimeText.Text = "";
        // The event is static and outlives this popup. WhenDestroyed must remove the handler, or
        // replies would still reach a destroyed popup.
        PacketFlow.OnSCCharacterResurrect += OnSCCharacterResurrect;
        m_ReviveContext = ReviveContext.Create(SceneManager.instance.CurrentScene);
    }

    public void InitPlayerDead()
    {
        // A second run would replace the layer controller, and the first one's Restore would never
        // be called.
        if (m_Initialized)
            return;

        m_Initialized = true;
        m_MyLayerController = new(uiFrame);
        UI_MapChaseIndicator.Hide(resetType: false);
        UpdateView();
    }

    public void UpdateView()
    {
        // With no player object the killer found earlier is kept, so a later redraw does not lose
        // him.
        if (Player.Exists())
            m_KillerObject = ActorManager.instance.Get(Player.KillerActorID);
        ShowKiller();
        ShowNotice();
        UpdateReviveButtons();
    }

    public override bool OnDownBackButton()
    {
        // Back acts as the exit card, so it does nothing of its own where that card is hidden.
        if (m_ExitGroup.IsShown)
            OnClickExit();
        return m_ExitGroup.IsShown;
    }

    public void OnSCCharacterResurrect(E_RESULT result)
    {
        // Any reply ends this wait, a refusal too. Only success closes the popup; after a refusal
        // the player can choose again.
        CancelTimer(ReviveNearWhenAllowed);
        if (result == E_RESULT.SUCCESSED)
            Dismiss();
    }

    protected override void EachFrame()
    {
        // The end of the war is recognised by either of its result windows being loaded.
        var isWarOver = Scene == SceneType.HolyWar &&
            (UIManager.instance.GetLoadedUI<UI_Conflict_Result>().Exists() ||
                UIManager.instance.GetLoadedUI<UI_HolyWar_Reward>().Exists());
        // A missing player is not taken for a living one: the popup stays until there is an object
        // that is not dead.
        if (isWarOver || Player.Exists() && !Player.IsDie())
            Dismiss();

        // Whoever is there, or has just come back, chooses at leisure.
        if (Input.IsUsed && HasTimer(LeaveAlone))
        {
            // The old timer goes before the new one is set, so input starts the full wait over.
            // Where no LeaveAlone timer was running, none is created.
            CancelTimer(LeaveAlone);
            After(SecondsToChoose, LeaveAlone);
        }
    }

    protected override void WhenDestroyed()
    {
        PacketFlow.OnSCCharacterResurrect -= OnSCCharacterResurrect;
        StopFollowingConflict();
        // At shutdown the UI manager may be gone first. The two releases above do not need it and
        // so come before this test.
        if (!UIManager.instance.Exists())
            return;

        UIManager.instance.OnCloseUi.DoEach(ScreenName);
        // Destroyed before InitPlayerDead, the popup has changed neither layers nor indicator, so
        // nothing is put back.
        if (!m_Initialized)
            return;

        m_MyLayerController?.Restore();
        UI_MapChaseIndicator.ShowLastState();
    }

    private void Dismiss()
    {
        // A purchase popup may still be waiting for its answer, and an Ok there would send a
        // revival for a player who no longer needs one.
        UIManager.instance.Close<UI_Purchase_Popup>();
        Owner.Active = false;
        Close();
    }

    private void ShowKiller()
    {
        // A killer who is no longer among the actors cannot be named, so the plain text without a
        // name is used.
        m_TitleText.Text = !m_KillerObject.Exists() ? Texts.Died.Text()
            : (m_KillerObject is CharacterObject ? Texts.KilledByPlayer : Texts.KilledByMonster).Text(m_KillerObject.Name);
        // The server name appears only for a character as killer, and only while domain groups are
        // matched; otherwise the empty text hides the label below.
        m_serverName.Text = m_KillerObject is CharacterObject killer && DomainManager.instance.IsPlayDomainGroupMatching
            ? DomainManager.instance.GetServerNameByCharacterNumber(killer.CharacterData.CharacterNumber)
            : "";
        m_serverName.Owner.Active = m_serverName.Text != "";
    }

    private void ShowNotice()
    {
        // This switches the ticket count on again in all scenes but the Holy War.
        // ShowReviveHereInSiege hides it, so it must run after this.
        m_AlarmText.Owner.Active = m_ReviveTicketCount.Active = Scene != SceneType.HolyWar;
        // The guarded arm has to stand above the one that names its scenes without a guard. In the
        // arena with no try left the text is NoRevivalHere; with a try left it falls through to
        // the empty text.
        m_AlarmText.Text = Scene switch
        {
            SceneType.Dungeon => Texts.DungeonNotice.Text(),
            SceneType.EternalSanctum or SceneType.EternalSanctum_Guild => Texts.LimitNotice.Text(Battle.ReviveCountMax),
            SceneType.SiegeSkirmish or SceneType.ArenaColosseum when !Battle.CanTryRevive => Texts.NoRevivalHere.Text(),
            // There it always costs the same.
            SceneType.BattleField or SceneType.SiegeWar or SceneType.SiegeSkirmish or SceneType.ArenaColosseum => "",
            SceneType.GuildHall or SceneType.Town => Texts.NoRevivalHere.Text(),
            _ => Texts.FieldNotice.Text(),
        };
    }

    /// <summary>One way back, as a card.</summary>
    [Record]
    public struct ReviveGroupItems
    {
        /// <summary>
        /// Switches the whole card. Copying the struct copies only references, so a local such as
        /// group in ShowBattleFieldRevive acts on the same card.
        /// </summary>
        public SceneObject GroupObject;
        /// <summary>
        /// A card on which Show is called needs this label, as Show writes to it without a test.
        /// </summary>
        [Optional] public Label DescriptionText;
        [Optional] public Button Button;
        [Optional] public Image ButtonIconImage;
        [Optional] public Label ButtonText;

        /// <summary>Covers the button while it may not be used.</summary>
        [Optional] public SceneObject LockObject;

        public readonly bool IsShown => GroupObject.Active;

        public readonly void Show(string description)
        {
            GroupObject.Active = true;
            DescriptionText.Text = description;
        }
    }

    /// <summary>
    /// Names the text entries by their use here. Some need arguments when resolved: KilledByPlayer
    /// takes a name, LimitNotice and TicketCount a number.
    /// </summary>
    private static class Texts
    {
        public const TextEnum KilledByPlayer = TextEnum.MyLayerController_100174;
        public const TextEnum KilledByMonster = TextEnum.MyLayerController_100175;
        public const TextEnum Died = TextEnum.MyLayerController_100176;
        public const TextEnum DungeonNotice = TextEnum.MyLayerController_100177;
        public const TextEnum FieldNotice = TextEnum.MyLayerController_100178;
        public const TextEnum TicketCount = TextEnum.MyLayerController_100179;
        public const TextEnum RevivalsInRow = TextEnum.MyLayerController_100180;
        public const TextEnum CannotPay = TextEnum.MyLayerController_100181;
        public const TextEnum Countdown = TextEnum.MyLayerController_100182;
        public const TextEnum Distance = TextEnum.MyLayerController_100183;
        public const TextEnum WasKilledByPlayer = TextEnum.MyLayerController_100184;
        public const TextEnum WasKilledByMonster = TextEnum.MyLayerController_100185;
        public const TextEnum CampCountdown = TextEnum.MyLayerController_100186;
        public const TextEnum LeavingDissolvesParty = TextEnum.MyLayerController_100187;
        public const TextEnum DeathMatchCountdown = TextEnum.MyLayerController_100190;
        public const TextEnum WasKilledByFieldBoss = TextEnum.MyLayerController_100191;
        public const TextEnum NoTicketsHere = TextEnum.MyLayerController_100763;
        public const TextEnum Free = TextEnum.MyLayerController_100764;
        public const TextEnum NoRevivalHere = TextEnum.MyLayerController_12001174;
        public const TextEnum LimitNotice = TextEnum.MyLayerController_13000003;
        public const TextEnum NearTitle = TextEnum.MyLayerController_13010046;
        public const TextEnum BattleFieldNearTitle = TextEnum.MyLayerController_13010123;
        public const TextEnum BattleFieldCountdown = TextEnum.MyLayerController_13010124;
        public const TextEnum ConflictWait = TextEnum.MyLayerController_17002216;
        public const TextEnum GrowFirst = TextEnum.REVIVE_GROW_FIRST;
        public const TextEnum Caught = TextEnum.Infiltration_Caught;
        public const TextEnum NoGuildTickets = TextEnum.MyLayerController_17006234;
        public const TextEnum GuildTickets = TextEnum.MyLayerController_17006235;
        public const TextEnum HolyWarWait = TextEnum.MyLayerController_17040097;
    }
}
