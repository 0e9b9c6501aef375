using System.Numerics;
using Engine;
using Button = GameCommand.Button;

// From held buttons to requests, and from requests to actions.
public sealed partial class PlayerController
{
    /// <summary>They are used beside whatever the character does, so none takes the place of another one or of a blow.</summary>
    private const Button SpecializeButtons = Button.Specialize1 | Button.Specialize2 | Button.Specialize3 | Button.SpecializeSiege
        | Button.SpecializeChain1 | Button.SpecializeChain2 | Button.SpecializeChain3;

    /// <summary>A dash lets go of all other buttons.</summary>
    private const Button HeldThroughDash = Button.Skill5 | Button.AwakenTransform | Button.AwakenTransformAttack;

    /// <summary>All but the attack: a tap of these is shorter than the blow that it should follow or cut short.</summary>
    private const Button TappedButtons = SpecializeButtons
        | Button.Skill1 | Button.Skill2 | Button.Skill3 | Button.Skill4 | Button.Skill5 | Button.Skill6 | Button.Evasion | Button.AwakenTransform;

    /// <summary>What he may do on his way to an enemy without giving it up.</summary>
    private const Button ButtonsOnTheWay = SpecializeButtons | Button.Evasion;

    /// <summary>So long a tap counts as held.</summary>
    private const float TapSeconds = 0.5f;

    /// <summary>Who presses a key again so soon means the same as before.</summary>
    private const float AgainSeconds = 0.8f;

    private static readonly SkillButton[] SkillButtons =
    [
        new(Button.Attack, ActiveSkillTypes.Attack1, AIStateTypes.Attack),
        new(Button.Skill1, ActiveSkillTypes.Skill01, AIStateTypes.Skill01),
        new(Button.Skill2, ActiveSkillTypes.Skill02, AIStateTypes.Skill02),
        new(Button.Skill3, ActiveSkillTypes.Skill03, AIStateTypes.Skill03),
        new(Button.Skill4, ActiveSkillTypes.Skill04, AIStateTypes.Skill04),
        new(Button.Skill5, ActiveSkillTypes.Skill05, AIStateTypes.Skill05),
        new(Button.Skill6, ActiveSkillTypes.Skill06, AIStateTypes.Skill06),
        new(Button.Evasion, ActiveSkillTypes.Evade, AIStateTypes.Evade),
        new(Button.AwakenTransform, ActiveSkillTypes.AwakenTransform, AIStateTypes.AwakenTransform),
        new(Button.AwakenTransformAttack, ActiveSkillTypes.AwakenTransformAttack, AIStateTypes.AwakenTransformAttack),
        new(Button.Specialize1, ActiveSkillTypes.Specialize01, AIStateTypes.Specialize01),
        new(Button.Specialize2, ActiveSkillTypes.Specialize02, AIStateTypes.Specialize02),
        new(Button.Specialize3, ActiveSkillTypes.Specialize03, AIStateTypes.Specialize03),
        new(Button.SpecializeSiege, ActiveSkillTypes.SpecializeSiege, AIStateTypes.SpecializeSiege),
        new(Button.SpecializeChain1, ActiveSkillTypes.SpecializeChain01, AIStateTypes.SpecializeChain01),
        new(Button.SpecializeChain2, ActiveSkillTypes.SpecializeChain02, AIStateTypes.SpecializeChain02),
        new(Button.SpecializeChain3, ActiveSkillTypes.SpecializeChain03, AIStateTypes.SpecializeChain03),
    ];

    // Which of several requests wins.
    private static readonly SkillButton[] OrderWhenFree = InOrder(
        Button.Skill5, Button.Skill4, Button.Skill3, Button.Skill2, Button.Skill1, Button.Skill6, Button.Attack,
        Button.Evasion, Button.AwakenTransformAttack, Button.AwakenTransform);

    private static readonly SkillButton[] OrderInCombo = InOrder(
        Button.Skill6, Button.Skill5, Button.Skill4, Button.Skill3, Button.Skill2, Button.Skill1,
        Button.AwakenTransformAttack, Button.AwakenTransform, Button.Evasion);

    private static readonly SkillButton[] SpecializeOrder = InOrder(
        Button.Specialize1, Button.Specialize2, Button.Specialize3, Button.SpecializeSiege,
        Button.SpecializeChain1, Button.SpecializeChain2, Button.SpecializeChain3);

    /// <summary>What the last command held, or what automatic play presses.</summary>
    private Button m_heldButtons;

    /// <summary>Buttons that were held while their skill was available; they wait for a state routine to act on them.</summary>
    private Button m_requests;

    /// <summary>The requests came from the player, not from automatic play.</summary>
    private bool m_manualButtonInput;
    private bool m_isActionCancelable;
    private bool m_CanChangeToManualBattle = true;

    /// <summary>Until he steered, stopped or spoke to somebody, automatic play led him to what a conflict is fought for. He has not been sent anywhere else since.</summary>
    private bool m_wasLedToConflict;

    /// <summary>Until he steered, stopped, fell, spoke to somebody or chose another enemy, he was on this way to a boss or a killer. He has not been sent anywhere else since.</summary>
    private TracingType m_interruptedWay;

    /// <summary>What the last command of the player held.</summary>
    private Button m_pressedButtons;

    /// <summary>What he tapped last and has not got yet, and for how long it still counts as held.</summary>
    private Button m_tapped;
    private RemainTime m_tapTime;

    /// <summary>The attack's key was last pressed for what stands in the attack's place.</summary>
    private bool m_isAttackKeyTaken;
    private float m_attackKeyTime;

    private float m_horizInput;
    private float m_vertInput;
    private float m_ActionPadSpeedRatio;
    private float m_MoveSpeedRatio = 1;
    private Vector3 m_moveDir;

    /// <summary>Where the character wants to go; zero while it stands.</summary>
    public Vector3 MoveDir
    {
        get => m_moveDir;
        set => m_moveDir = value;
    }

    public Vector3 InputForward => m_moveDir;

    public bool IsManualMoving => m_horizInput != 0 || m_vertInput != 0;

    public void OnInput(GameCommand.Info commandInfo)
    {
        if (!m_CanChangeToManualBattle || !m_Owner.Exists() || m_Owner.Controllers is null)
            return;

        // Behind a page nobody sees him: what is pressed there is not meant for him, and what was held is let go.
        if (!GameAppPrePlay.IsPrePlay && UIManager.instance.PageController.PageCount > 1)
            commandInfo = new() { codeFlag = Button.Clear };
        PassAttackKey(ref commandInfo);
        var wasSteered = IsManualMoving;
        (m_horizInput, m_vertInput, m_ActionPadSpeedRatio) = (commandInfo.HorizontalMove, commandInfo.VerticalMove, commandInfo.SpeedRatio);
        if (wasSteered && !IsManualMoving && m_changeoverTime == 0 && PlaysByItself && m_interruptedWay == TracingType.None
            && PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var actions) && actions.TakesAttackKey)
        {
            StayToUse();
        }
        m_heldButtons = m_aiState == AIStateTypes.Dash ? m_heldButtons & HeldThroughDash | commandInfo.codeFlag & Button.Potion : commandInfo.codeFlag;
        var pressed = commandInfo.codeFlag & ~m_pressedButtons;
        if ((pressed & ~(Button.Clear | Button.Move | Button.Potion)) != Button.None)
            m_changeoverTime = 0;
        var tapped = pressed & TappedButtons;
        if (!UserDataStorage.AwakenTransformGaugeInformation.Value.IsGaugeMax)
        {
            Release(Button.AwakenTransform);
            tapped &= ~Button.AwakenTransform;
        }
        if (tapped != Button.None)
        {
            // One that still cools down takes no other's place, and one that is locked only that of another such.
            var skills = tapped & ~SpecializeButtons;
            var others = !Array.Exists(SkillButtons, skill => (skills & skill.Button) != 0 && API.HasCooledDown(skill.Type)) ? m_tapped
                : AvailableOf(skills) == Button.None ? AvailableOf(m_tapped) : Button.None;
            (m_tapped, m_tapTime) = (tapped | others | m_tapped & SpecializeButtons, TapSeconds);
        }
        m_pressedButtons = commandInfo.codeFlag;

        if (IsManualMoving)
        {
            CheckInput(isManualInput: true);
            if (m_changeoverTime == 0)
                StopBeingLed();
        }
        else if (ReserveHeldSkill())
        {
            m_tapped &= ButtonsOnTheWay;
        }
        else
        {
            CheckInput(isManualInput: true);
        }
    }

    /// <summary>
    /// A new press of the attack's key is for the button in the attack's place, and then strikes nobody until it is let go. Who hammers it since a fight goes
    /// on with his blows.
    /// </summary>
    private void PassAttackKey(ref GameCommand.Info command)
    {
        const Button Attacks = Button.Attack | Button.AwakenTransformAttack;
        if ((command.codeFlag & Attacks) == 0 || !Input.Held(Key.Space) && !Input.Pressed(Key.Space))
            return;

        var isAgain = Clock.UnscaledTime - m_attackKeyTime < AgainSeconds;
        if (Input.Pressed(Key.Space) && PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
        {
            m_isAttackKeyTaken = buttons.TakesAttackKey && (m_isAttackKeyTaken || !isAgain);
            if (m_isAttackKeyTaken && !isAgain)
                buttons.PressInPlaceOfAttack();
        }
        if (m_isAttackKeyTaken)
            command.Remove(Attacks);

        // Who has only struck the air on his way to the button means it with his next press.
        if (isAgain || m_isAttackKeyTaken || OpeningQueue.IsInFight || HasFoeInReach)
            m_attackKeyTime = Clock.UnscaledTime;
    }

    public override void SetActionCancelable(bool enable)
    {
        if (enable)
        {
            // What was tapped early in a long skill is still wanted.
            if (IsRequested(m_tapped))
                m_tapTime = TapSeconds;
            InitInput();
        }
        m_isActionCancelable = enable;
    }

    /// <summary>Forgets all requests but the one for a potion.</summary>
    public void InitInput() => (m_requests, m_manualButtonInput) = (m_requests & Button.Potion, false);

    private static SkillButton[] InOrder(params Button[] buttons) =>
        Array.ConvertAll(buttons, static button => Array.Find(SkillButtons, skill => skill.Button == button));

    private static Button ButtonOf(ActiveSkillTypes skillType)
    {
        foreach (var skill in SkillButtons)
        {
            if (skill.Type == skillType)
                return skill.Button;
        }
        return Button.None;
    }

    private bool IsHeld(Button button) => (m_heldButtons & button) != 0;

    private bool IsRequested(Button button) => (m_requests & button) != 0;

    private void Release(Button buttons) => m_heldButtons &= ~buttons;

    private SkillButton? FirstRequest(SkillButton[] order)
    {
        foreach (var skill in order)
        {
            if (IsRequested(skill.Button))
                return skill;
        }
        return null;
    }

    private static bool IsInQuestField => Scene.IsFieldTypeScene() && Scene.IsQuestPlayScene();

    /// <summary>The player has switched to another play type with the button.</summary>
    public void OnPlayTypeChosen(BattlePlayType playType)
    {
        Quests.IsDungeonQuestStopped = false;
        if (playType == BattlePlayType.Manual)
            Halt();
        else if (IsInQuestField && !ConflictManager.instance.IsPlayerEngaged)
            EndHalt();
    }

    /// <summary>He stands still, also on his way somewhere. The quest of a field, or the conflict that he is in, waits until he fights by himself again.</summary>
    private void Halt()
    {
        if (IsInQuestField)
            Quests.Halt();
        StopBeingLed();
        m_wasLedToConflict &= Scene.IsHolyWarScene() || ConflictManager.instance.IsPlayerInConflictArea();
        StopNavigation();
        InitInput();
    }

    /// <summary>Before his quest comes the way on which he was stopped.</summary>
    private void EndHalt()
    {
        KeepWay();
        var way = m_interruptedWay;
        m_interruptedWay = TracingType.None;
        Quests.EndHalt();
        if (!FieldManager.instance.IsTracing)
            FieldManager.instance.GoOnWith(way);
    }

    /// <summary>If it leads to a boss or a killer, he goes on after what interrupts it now.</summary>
    public void KeepWay()
    {
        if (!GameAppPrePlay.IsPrePlay && IsInQuestField && !HasReservedSkill && FieldManager.instance.IsLedToFoe)
            m_interruptedWay = FieldManager.instance.TracingType;
    }

    /// <summary>Automatic play is about to take it up again.</summary>
    public bool HasKeptWay => PlaysByItself && m_interruptedWay != TracingType.None;

    public void ForgetWay() => m_interruptedWay = TracingType.None;

    /// <summary>Steering by hand ends whatever was leading the player somewhere.</summary>
    private void StopBeingLed()
    {
        KeepWay();
        FieldManager.instance.ClearTracing(false);
        if (!GameAppPrePlay.IsPrePlay)
        {
            // How he fights here is still to come, and depends on whether a quest has led him.
            if (!Quests.PauseFlag.HasLockFlag(QuestManager.QuestLockType.SceneLoad))
                InterruptTargetQuest();
            SetConflictAside();
            GuildWarManager.instance.InterruptAutoGuildWarChase();
            SiegeManager.instance.StopAutoSiegeChase();
        }
        Controllers.ReservationController?.ReleaseReservation();
    }

    /// <summary>Automatic play leads him on to it after what interrupts it now.</summary>
    public void SetConflictAside()
    {
        var conflict = ConflictManager.instance;
        m_wasLedToConflict = conflict.UseAutoConflictChase || m_wasLedToConflict && conflict.CurrentConflictStateType == E_CONFLICT_EVENT_STATE.IN_PROGRESS;
        conflict.StopAutoConflictChase();
    }

    private static void InterruptTargetQuest()
    {
        // The quest of a field waits for the end of a dungeon or contest, however that is played.
        if (ConflictManager.instance.IsPlayerEngaged)
            Quests.SetUserTargetQuestAside();
        else
            Quests.InterruptUserTargetQuest();
    }

    /// <summary>A skill whose manual target is out of reach waits until the character has walked up to it.</summary>
    private bool ReserveHeldSkill() => Controllers.ReservationController is { } reservation && (IsHeld(Button.AwakenTransformAttack)
        ? reservation.ProcessReservation(ActiveSkillTypes.AwakenTransformAttack)
        : reservation.ProcessReservation(
        [
            IsHeld(Button.Attack), IsHeld(Button.Skill1), IsHeld(Button.Skill2), IsHeld(Button.Skill3), IsHeld(Button.Skill4), IsHeld(Button.Skill5), IsHeld(Button.Skill6),
        ]));

    /// <summary>Only on his feet: the end of an evasion, or of a blow that he takes, forgets what was asked for during it.</summary>
    private void UpdateReservation()
    {
        if (IsFootState(AIState) && Controllers.ReservationController is { } reservation)
            Request(ButtonOf(reservation.FlushReservation()), isManualInput: true);
    }

    private void CheckInput(bool isManualInput)
    {
        Request(m_heldButtons, isManualInput);
        if (IsHeld(Button.Potion) && Controllers.PotionController?.IsAvaliablePotion(PotionType.HP) == true)
            m_requests |= Button.Potion;
    }

    private Button AvailableOf(Button buttons)
    {
        var available = Button.None;
        foreach (var skill in SkillButtons)
        {
            if ((buttons & skill.Button) != 0 && API.IsActiveSkillAvailable(skill.Type))
                available |= skill.Button;
        }
        return available;
    }

    private void Request(Button buttons, bool isManualInput)
    {
        if (AvailableOf(buttons) is not Button.None and var available)
            (m_requests, m_manualButtonInput) = (m_requests | available, isManualInput);
    }

    private void HoldTapped()
    {
        // Who is struck down does it as soon as he is up again.
        if (m_aiState is >= AIStateTypes.KnockBack and <= AIStateTypes.Airborne && m_tapTime > 0)
            m_tapTime = TapSeconds;

        // In a long skill it stays requested.
        if (m_tapTime <= 0)
            m_tapped &= m_requests;
        else if (m_tapped != Button.None && InputManager.instance.Enabled)
            Request(m_tapped, isManualInput: m_manualButtonInput || !IsWalkingToClick);
    }

    private bool CheckAttackInput() => Act(OrderWhenFree, mayDash: true);

    /// <summary>Acts on the first request in an order; false when there is none.</summary>
    private bool Act(SkillButton[] order, bool mayDash)
    {
        if (FirstRequest(order) is not { } request)
            return false;

        // Who turns round with the keys means whom he has before him then.
        if (IsManualMoving)
            API.LookAtDir(m_moveDir);
        if ((m_manualButtonInput || IsWalkingToClick) && !IsManualMoving && Controllers.ReservationController?.IsOutOfReach(request.Type) == true)
            WalkUpFor(request);
        else if (request.Button == Button.Evasion)
            Evade();
        else if (request.Button == Button.AwakenTransform)
            RequestAwakenTransform();
        else if (mayDash && IsDashAvailable)
            DashInto(request.State);
        else
            API.SetAiState(request.State);
        return true;
    }

    /// <summary>The button was pressed while he relaxed, or in the middle of another blow.</summary>
    private void WalkUpFor(SkillButton request)
    {
        API.SetAiState(AIStateTypes.Idle);
        InitInput();
        m_tapped &= ButtonsOnTheWay;
        Controllers.ReservationController!.ProcessReservation(request.Type);
    }

    private void Evade()
    {
        API.LookAtDir(m_moveDir);
        API.SetAiState(AIStateTypes.Evade);
    }

    private void RequestAwakenTransform()
    {
        // No change of state follows a refusal, so the request would be repeated every frame.
        m_requests &= ~Button.AwakenTransform;
        m_tapped &= ~Button.AwakenTransform;
        // Who boards a vehicle is refused. Who holds a throne may defend himself.
        var isBoarding = Character.LivingData.MoveLock.HasLockFlag(MoveLockType.Interaction) && !InteractableObjectManager.instance.IsInteracting;
        if (Character.AwakenTransformState == E_AWAKEN_TRANSFORMATION_STATE.NONE && !isBoarding)
            PacketFlow_Awaken.CS_AwakenTransformationRequest();
    }

    /// <summary>Specialize skills are used beside whatever the character does: they change no state.</summary>
    private void CheckSpecializeInput()
    {
        if (FirstRequest(SpecializeOrder) is not { } request)
            return;

        Controllers.ActiveSkillController.UseServerTargetSkill(request.State, this);
        (m_requests, m_tapped, m_manualButtonInput) = (m_requests & ~request.Button, m_tapped & ~request.Button, false);
    }

    private bool CheckMoveInput()
    {
        if (IsMoveLocked || m_moveDir == Vector3.Zero)
            return false;

        API.SetAiState(AIStateTypes.Move);
        Controllers.AnimationController.SetAnimaionTrigger(AnimationController.AnimationTriggerTypes.MoveTrigger);
        return true;
    }

    private void UseRequestedPotion()
    {
        if (!IsRequested(Button.Potion))
            return;

        m_requests &= ~Button.Potion;
        Controllers.PotionController?.UsePotion(PotionType.HP);
    }

    /// <summary>Forward on the stick is where the camera looks.</summary>
    internal static Vector3 StickDirection(float horizontal, float vertical)
    {
        var yaw = Camera.Main is var camera && camera.Exists() ? camera.Owner.WorldAngles.Y : 0;
        return new Vector3(horizontal, 0, vertical).Normalized().Turned(Vector3.UnitY, yaw);
    }

    private void SteerByStick()
    {
        APINav.StopNavigation();
        m_moveDir = StickDirection(m_horizInput, m_vertInput);
        if (m_ActionPadSpeedRatio > 0)
            m_MoveSpeedRatio = m_ActionPadSpeedRatio;
    }

    private readonly record struct SkillButton(Button Button, ActiveSkillTypes Type, AIStateTypes State);
}
