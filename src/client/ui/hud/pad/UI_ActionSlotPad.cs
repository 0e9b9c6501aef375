/*
 * Ties the player's pad to its life cycle and holds what its slots share. Each enabling fetches
 * the current player in OnInitialize, which then sets up the skills, the return button and the
 * support buttons. Subscriptions made then go to WhileShown, while those of OnAwake go to
 * WhileAlive. WhenStarted hands the buttons their commands and starts the cool-down timer, and
 * EachFrame decides whether the weapon skills are visible. Disabling cancels the support timer and
 * ends the return hold and open chain windows.
 */
using System.Numerics;
using Engine;

/// <summary>The buttons with which the player fights, and those around them: return, potion, calls for help, transformation.</summary>
[PlainTemplate(false)]
public sealed partial class UI_ActionSlotPad : UI_BaseSlotPad
{
    /// <summary>
    /// Fetched anew at each enabling, and null if there is no player; the Skills and Data
    /// properties dereference it without a test.
    /// </summary>
    private CharacterObject? m_CharacterObject;

    public Button potionButton;
    [Optional] public UI_BattleField_ActionButton? m_BattleFieldAttributeSkill;

    [Optional] public SceneObject? m_LinkMessageVeryGood;
    [Optional] public SceneObject? m_LinkMessageNice;
    [Optional] public SceneObject? m_LinkMessageCombo;

    /// <summary>A link that is pressed within these seconds earns that message.</summary>
    public float m_LinkTimeVeryGood = 0.5f;
    public float m_LinkTimeNice = 2;

    /// <summary>A cut-scene has hidden the slots.</summary>
    public bool IsActionButtonsHide { get; set; }

    private static SceneManager Scene => SceneManager.instance;
    private static DateTime ServerNow => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: false);

    public void SetListener(InputListenBehaviourActionPad listener) => m_ActionPadListener = listener;

    public void SetPotionButtonActive(bool isActive) => potionButton.ShowIf(isActive);

    public void SetWeaponSkillObjectActive(SlotIndex slotIndex, bool useSubWeaponSkill)
    {
        var button = ButtonOf(slotIndex).Owner;
        // EachFrame calls this continually, so the scale is reset only when SafeSetActive answers
        // true.
        if (button.SafeSetActive(useSubWeaponSkill))
            button.LocalScale = Vector3.One;
    }

    public void ActiveBattleFieldAttributeSkillButton()
    {
        if (!m_BattleFieldAttributeSkill.Exists() || m_BattleFieldAttributeSkill.IsLive)
            return;

        m_BattleFieldAttributeSkill.SetActiveObject(true);
        m_BattleFieldAttributeSkill.InitializeView();
    }

    public override void ShowLinkCombo(float linkStartTime)
    {
        var elapsed = Clock.Time - linkStartTime;
        // Both limits are exclusive: with the defaults, 0.3 seconds earns very good, 0.5 already
        // nice, and 2 combo. A negative start or elapsed time shows nothing.
        if (linkStartTime >= 0 && elapsed >= 0)
            (elapsed < m_LinkTimeVeryGood ? m_LinkMessageVeryGood : elapsed < m_LinkTimeNice ? m_LinkMessageNice : m_LinkMessageCombo).Reactivate();
    }

    public void OnActionLockChanaged(bool isLock, uint lockFlag)
    {
        // The flags decide, not isLock: a lock with none of these three bits leaves the buttons
        // usable.
        var isFree = (lockFlag & (uint)(ActionLockType.Stun | ActionLockType.UncontrolAll | ActionLockType.Fear)) == 0;
        foreach (var slot in ButtonPositions)
            slot.uiButton.SetButtonInteractable(isFree);
        potionButton.Interactable = isFree;
        // The return button has a state of its own, so it is restored instead of simply being
        // enabled.
        if (isFree)
            RestoreReturnButtonState();
        else
            returnButton.Interactable = false;
    }

    public override void OnAwake()
    {
        if (!CharacterManager.instance.Exists())
            return;

        if (CharacterManager.instance.GetSelectedCharacterObjectData()?.ActionLock is { } locks)
            WhileAlive.Add(() => locks.OnLockEvent += OnActionLockChanaged, () => locks.OnLockEvent -= OnActionLockChanaged);
        if (Return is { } returning)
            WhileAlive.Add(returning.onCastingStateChanged, OnCastingStateChanged);
    }

    protected override void WhenEnabled()
    {
        OnInitialize();
        m_returnHold.ReadDuration();
        WhileShown.Add(PacketFlow_Item.OnEthosEquip, CheckEthosWeaponSkill);
        // The event reports only later changes, so the present state is checked once directly.
        CheckEthosWeaponSkill();
        FollowTransformation();
    }

    protected override void WhenStarted()
    {
        foreach (var slot in ButtonPositions)
            slot.uiButton.InitPlayer(this, slot.actionCode);
        if (!GameAppPrePlay.IsPrePlay)
            ReadChainTimes();
        Every(TickSeconds, TickSeconds, UpdateCoolTime);
    }

    protected override void EachFrame()
    {
        if (GameAppPrePlay.IsPrePlay)
            return;

        // Applied in each frame, so showing these two slots elsewhere does not last while this
        // forbids it. SPECIALIZE3 also gives way while its chain window is open.
        var hasWeaponSkills = !Scene.IsArenaPvpScene() && !IsActionButtonsHide;
        SetWeaponSkillObjectActive(SlotIndex.SPECIALIZE3, hasWeaponSkills && !IsChainWindowOpen(WeaponSpecialization));
        SetWeaponSkillObjectActive(SlotIndex.SKILL5, hasWeaponSkills);
    }

    protected override void WhenDisabled()
    {
        // Pairs with the timer that InitSupportButtons starts on enabling. The cool-down timer
        // starts in WhenStarted instead and is not cancelled here.
        CancelTimer(UpdateSupportRequest);
        m_returnHold.End();
        CloseOpenChainWindows();
    }

    protected override void WhenDestroyed()
    {
        foreach (var slot in ButtonPositions)
            slot.uiButton.ReleaseReservations();
        if (m_EthosSkillSelectorPopup.Exists())
            m_EthosSkillSelectorPopup.Close();
    }

    private void OnInitialize()
    {
        m_CharacterObject = CharacterManager.instance.Exists() ? CharacterManager.instance.Player : null;
        if (!m_CharacterObject.Exists())
            return;

        // The player is made before the play screen, so its input listener has not found this pad yet.
        if (m_CharacterObject.Controllers.BController is PlayerController controller)
            controller.UpdateGameCommandTranslator();

        FollowSkills(m_CharacterObject);
        InitReturnButton();
        InitSupportButtons();
        if (!Scene.IsArenaPvpScene())
            return;

        SetPotionButtonActive(false);
        // EachFrame would hide SKILL5 and SPECIALIZE3 by itself; it does not handle SPECIALIZE1
        // and SPECIALIZE2, which depend on this loop.
        foreach (var slot in (ReadOnlySpan<SlotIndex>)[SlotIndex.SKILL5, SlotIndex.SPECIALIZE1, SlotIndex.SPECIALIZE2, SlotIndex.SPECIALIZE3])
            ButtonOf(slot).SetActiveObject(false);
    }
}
