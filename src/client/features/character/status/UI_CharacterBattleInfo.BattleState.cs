/*
 * Shows the rules for fights between players in the current scene and works the switches for war
 * mode and automatic attack. FollowBattleState runs when the window is enabled: it reads whether
 * the scene allows war mode, then follows the account's flag and the battle controller's state
 * event. The war mode switch sends a request, and its marks turn when the account's flag changes,
 * whereas the automatic attack is a setting written at once. Both end in ShowBattleState, which
 * redraws the texts, icon and attack switch.
 */
using Engine;

// The rules for fights between players where the character stands, and the two switches for them.
public sealed partial class UI_CharacterBattleInfo
{
    /// <summary>
    /// A state without an entry here is shown with an empty name and a hidden icon.
    /// </summary>
    private static readonly Dictionary<BattleStateTypes, (TextEnum Name, TextEnum Description, string Icon, uint Color)> StateLooks = new()
    {
        [BattleStateTypes.Limited] = (TextEnum.BattleStateLimited, TextEnum.BattleStateLimitedDesc, "Icon_CharacterMode_Limitration", 0x8341FF),
        [BattleStateTypes.Safety] = (TextEnum.BattleStateSafe, TextEnum.BattleStateSafeDesc, "Icon_CharacterMode_Safe", 0x50A8FF),
        [BattleStateTypes.Caution] = (TextEnum.BattleStateCaution, TextEnum.BattleStateCautionDesc, "Icon_CharacterMode_Alert", 0xFFFFFF),
        [BattleStateTypes.Battle_Manual] = (TextEnum.BattleStateManual, TextEnum.BattleStateManualDesc, "Icon_CharacterMode_Battle", 0xFF0000),
        [BattleStateTypes.Battle] = (TextEnum.BattleStateBattle, TextEnum.BattleStateBattleDesc, "Icon_CharacterMode_Battle", 0xFF0000),
    };

    /// <summary>
    /// The first is read from the scene at each showing. The second mirrors the account's flag and
    /// is what the toggle inverts for its request.
    /// </summary>
    private bool m_CharacterWarModeAllowed, m_CharacterWarMode;

    public Image m_imgBattleStateIcon;
    public Label m_txtBattleState, m_txtBattleStateDesc, m_txtTargetDesc;

    /// <summary>The switch of the automatic attack: off, and on.</summary>
    public SceneObject[] m_rootTargetting = [];
    public SceneObject m_CharacterWarModeGroup, m_CharacterWarModeOn, m_CharacterWarModeOff;

    private static CharacterObject? Player => CharacterManager.instance.Player;

    private static BattleStateController? Battle => Player.Exists() ? Player.Controllers.BattleStateController : null;

    /// <summary>The player's choice, which counts for all fights, and rests where he is at peace.</summary>
    private static bool AttacksPlayers => UserDataStorage.AccountLocalInfo.AllowAutoPVP && !IsAtPeace;

    private static bool IsAtPeace => Player.Exists() && Player.LivingData.PkLock.HasLockFlag(PkLockType.WarModePk);

    public void OnTogglePVPAllowNewbieFieldToggle()
    {
        LatePresses.TakeAsOne();
        if (SceneManager.instance.CheckPlayerBattleMode())
            return;
        // An index of 1 or more refuses the switch with a message; below that the request goes
        // out, and the field stays as it is until the account's flag changes.
        if (QuestManager.instance.GetCurInfiltrationQuestGroupIndex() >= 1)
            UI_BMessageLine.Show(TextEnum.WarModeNotInInfiltration.Text());
        else
            PacketFlow.CS_ChangeCharacterWarModeFlag(!m_CharacterWarMode);
    }

    public void OnToggleAttackConfirm()
    {
        LatePresses.TakeAsOne();
        // Goes by the effective state, not the stored one. With the setting on but the player at
        // peace, a press takes the switching-on path and shows the message, leaving the setting
        // untouched.
        if (AttacksPlayers)
            OnClickAttackConfirmOn2Off();
        else
            OnClickAttackConfirmOff2On();
    }

    public void OnClickAttackConfirmOn2Off() => SetAutoAttack(false);

    public void OnClickAttackConfirmOff2On()
    {
        if (IsAtPeace)
            UI_BMessageLine.Show(TextEnum.WarModeNeededForAutoAttack.Text());
        else
            SetAutoAttack(true);
    }

    private void FollowBattleState()
    {
        m_CharacterWarModeGroup.Active = m_CharacterWarModeAllowed = SceneManager.instance.CurrentScene is { AllowPKMode: true };
        // Copied by hand because OnWarModeChanged returns early where war mode is not allowed.
        m_CharacterWarMode = Account.IsWarMode.Value;
        WhileShown.Bind(Account.IsWarMode, OnWarModeChanged);
        // The controller is held in a local, so the handler is removed from the same object it was
        // added to, even if the player object has changed by then.
        if (Battle is { } battle)
            WhileShown.Add(() => battle.OnBattleStateChangedEvent += ShowBattleState, () => battle.OnBattleStateChangedEvent -= ShowBattleState);
        ShowBattleState();
    }

    private void OnWarModeChanged(bool isOn, ParameterType parameter)
    {
        if (!m_CharacterWarModeAllowed)
            return;

        (m_CharacterWarModeOn.Active, m_CharacterWarModeOff.Active, m_CharacterWarMode) = (isOn, !isOn, isOn);
        ShowBattleState();
    }

    private void SetAutoAttack(bool isOn)
    {
        UserDataStorage.AccountLocalInfo.AllowAutoPVP = isOn;
        ShowBattleState();
    }

    private void ShowBattleState() => ShowBattleState(Battle?.BattleState ?? default);

    private void ShowBattleState(BattleStateTypes state)
    {
        var isKnown = StateLooks.TryGetValue(state, out var looks);
        // War mode replaces the words but keeps the state's icon and colour; Limited keeps its own
        // words. The tuple is a copy, so StateLooks is not altered.
        if (isKnown && m_CharacterWarModeAllowed && state != BattleStateTypes.Limited)
            (looks.Name, looks.Description) = (TextEnum.WarMode, m_CharacterWarMode ? TextEnum.WarModeOnDesc : TextEnum.WarModeOffDesc);
        m_txtBattleState.Text = isKnown ? looks.Name.Text() : "";
        m_txtBattleStateDesc.Text = (m_CharacterWarModeAllowed ? TextEnum.WarModeArea.Text() + "\n" : "") + (isKnown ? looks.Description.Text() : "");
        m_imgBattleStateIcon.ShowIf(isKnown);
        if (isKnown)
            (m_imgBattleStateIcon.Sprite, m_imgBattleStateIcon.Color) = (GameResourceManager.instance.GetSpriteFromPool(looks.Icon), Color.FromRgb(looks.Color));

        // Read once, so that the text and the switch agree. The switch needs two entries in
        // m_rootTargetting.
        var attacks = AttacksPlayers;
        m_txtTargetDesc.Text = (state == BattleStateTypes.Limited ? TextEnum.AutoAttackLimited : attacks ? TextEnum.AutoAttackOn : TextEnum.AutoAttackOff).Text();
        (m_rootTargetting[0].Active, m_rootTargetting[1].Active) = (!attacks, attacks);
    }
}
