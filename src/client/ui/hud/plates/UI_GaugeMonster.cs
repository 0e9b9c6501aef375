/*
 * Ties the plate to one actor and keeps it at that actor's place on the screen. InitGaugeMonster
 * must come first, because the updates read m_parent; SetOwner then binds an actor, or none, and
 * clears the former look. UpdateUIGauge is the frame step: Follow places or hides the plate, and
 * only a visible plate goes on to power, content, boss parts and kill count. Battlefield buffs
 * come another way, through the state connector and OnStateChanged.
 */
using System.Numerics;
using Engine;

/// <summary>The plate above one actor: name, health, guild, title and marks. <see cref="UI_Gauge_PlayMonster"/> pools and refreshes it.</summary>
[PlainTemplate(false)]
public sealed partial class UI_GaugeMonster : UI_Gauge, IStateListner
{
    private static readonly Vector3 ScreenShotPosition = new(0, 10000, 0);

    private LivingObject? m_owner;
    /// <summary>
    /// Taken from PlayerSide when SetOwner runs and not refreshed until the next SetOwner; it may
    /// be missing.
    /// </summary>
    private CharacterObject? m_Player;
    private UI_Gauge_PlayMonster m_parent = null!;
    private StateListConnector? m_Connector;
    /// <summary>
    /// Lets a plate skip the crowd's turns once after SetOwner. It is cleared only past Follow, so
    /// a plate that starts out of view is still filled at once when it appears.
    /// </summary>
    private bool m_bForceupdate;

    public Label m_uiGuildText;
    public SceneObject m_IconHard;
    public Image m_IconTier;
    public Label m_TitleName;
    public TitleColorChanger m_TitleColorChanger;
    public TitleBackground m_TitleBackground = new();
    [Optional] public Label? m_StateDesc;
    public SceneObject m_iconReconnecting;
    [Optional] public SceneObject? m_FriendlyParty;
    [Optional] public Label? m_FriendlyPartyText;
    [Optional] public SceneObject? m_EnemyParty;
    [Optional] public Label? m_EnemyPartyText;
    public Label m_BoardingPlayerName;
    public SceneObject m_goPower;
    public Label m_textPower;
    public SceneObject m_IconStr;
    public SceneObject m_IconBuff;
    public BVerticalLayoutGroup m_messageLayoutGroup = new();
    public BHorizontalLayoutGroup m_infoLayoutGroup = new();
    /// <summary>What a boss does without: it has a panel of its own.</summary>
    public SceneObject[] m_BossToggleGameObjects = [];
    public Image m_attributeIcon;
    public SceneObject m_GuildHallKillCountObject;
    public Label m_GuildHallKillCountText;

    /// <summary>Missing while the plate lies in the pool.</summary>
    public LivingObject? Actor => m_owner;

    private static SceneManager Scene => SceneManager.instance;

    public void InitGaugeMonster(UI_Gauge_PlayMonster? parent)
    {
        if (!parent.Exists())
            return;

        m_parent = parent;
        Owner.SetParent(parent.Owner);
        UpdateLayoutGroups();
    }

    public void SetOwner(LivingObject? owner)
    {
        // The old connector is released before the owner changes, so that it does not report the
        // former actor's states to the new one's plate. The reset likewise precedes OnEnable, or
        // it would wipe a buff icon set by an early report.
        m_Connector?.OnDisable();
        (m_owner, m_Player, m_bForceupdate) = (owner, PlayerSide.Player, true);
        ResetLook();
        m_Connector = owner is CharacterObject ? StateListConnector.Create(this, owner, StateListConnector.EventTypes.Default) : null;
        m_Connector?.OnEnable();
        SetVisibleTo(owner.Exists());
    }

    /// <param name="idx">Counts the frames from 0 to <paramref name="range"/>, so that crowds can take turns.</param>
    public void UpdateUIGauge(int idx, int range)
    {
        if (!m_owner.Exists() || m_owner.LivingData is null || !Follow(m_owner))
            return;
        // The position is followed every frame; only the content waits. With a range of 10, actor
        // 27 is refreshed when idx is 7, so a crowd spreads over ten frames.
        if (!m_bForceupdate && IsInCrowd(m_owner) && idx != m_owner.ActorID % range)
            return;

        m_bForceupdate = false;
        UpdatePower(m_owner);
        SetVisibleToBoss(UpdateContent(m_owner, m_parent.IsActiveTarget(m_owner)));
        UpdateGuildHallKillCount();
    }

    public void ShowStateDesc(string stateDesc)
    {
        // The same text is ignored while it is still up, so a repeat does not restart it; once
        // hidden, it can be shown again.
        if (!m_StateDesc.Exists() || stateDesc.Length == 0 || (stateDesc == m_StateDesc.Text && m_StateDesc.Owner.Active))
            return;

        m_StateDesc.Text = stateDesc;
        m_StateDesc.Owner.Reactivate();
        SetDirty();
    }

    /// <summary>The template calls it when the description has faded.</summary>
    public void HideStateDesc() => SetActive(m_StateDesc, false);

    /// <summary>On the battlefield the icon beside the power tells whether the mode's own buffs raise it.</summary>
    public void OnStateChanged(StateController.StateInfo? state, LinkedList<StateController.StateInfo>? stateList)
    {
        // Without rule data there are no buffs to compare with, and the icon stays as it is.
        if (!m_owner.Exists() || BattleFieldManager.instance.SelectRuleData is not { } rule)
            return;

        // One matching state in the list is enough; an empty or missing list means no buff.
        var isBuffed = false;
        for (var node = stateList?.First; node is not null; node = node.Next)
            isBuffed |= node.Value.StateData is { } data && (data.Index == rule.ResurrectionStateIndex || data.Index == rule.ScoreStateIndex);
        SetPowerIcon(isBuffed);
    }

    protected override void UpdateLayoutGroups()
    {
        m_messageLayoutGroup.Build();
        m_infoLayoutGroup.Build();
    }

    protected override void WhenDestroyed() => m_Connector?.OnDisable();

    /// <summary>
    /// Only these two crowds take turns; the plates of other actors are refreshed every frame while
    /// visible.
    /// </summary>
    private static bool IsInCrowd(LivingObject actor) =>
        actor is CharacterObject ? Scene.IsBattleFieldScene() : actor is MonsterObject && Scene.IsGenocideDungeonScene();

    /// <summary>
    /// Bots and vehicles go by the monsters' option, since only characters have one of their own.
    /// </summary>
    private static bool IsLeftOutOfScreenShots(LivingObject actor) =>
        !(actor is CharacterObject ? Configuration.ShowUserInfoScreenShotMode : Configuration.ShowMonsterInfoScreenShotMode);

    /// <summary>Places the plate; false when it is not to be seen.</summary>
    private bool Follow(LivingObject actor)
    {
        if (UIManager.instance.ScreenShotMode && IsLeftOutOfScreenShots(actor))
        {
            Owner.LocalPosition = ScreenShotPosition;
            return false;
        }

        var camera = CameraController.instance.CameraComponent;
        var anchor = UtilCode.UI.GetBaseObjectGaugeBarWorldPosition(actor, m_parent.adjustHeight);
        // The camera is checked before CalcViewPort uses it, and that call comes last, so it is
        // not made for a plate that is hidden anyway. A Z below 0 means that the anchor lies
        // behind the camera.
        if (!camera.Exists() || IndunManager.instance.DungeonState == DungeonProgressState.DungeonCompleteState
            || (actor.SpeechBalloon is var balloon && balloon.Exists() && balloon.CoversName)
            || UtilCode.UI.CalcViewPort(camera, anchor, m_parent.canvasTransform, rectTransform, m_uiGaugeText!.ShownSize.X, isHidden: Owner.LocalScale == UIManager.OFFSCREEN_SCALE).Z < 0)
        {
            SetVisibleTo(false);
            return false;
        }

        SetLocaleOnOff(true);
        HideBehindPlayScreen(m_uiGuildText);
        HideBehindPlayScreen(m_StateDesc);
        return true;
    }

    /// <summary>For a line that stands above the name, which hides the whole plate.</summary>
    private static void HideBehindPlayScreen(Label? line)
    {
        // Enabled is switched rather than the active flag, so the line keeps its own on/off state
        // and the comparison in SetActive still holds.
        if (line.Exists() && line.Owner.Active)
            line.Enabled = !HidesNames.IsAt(line);
    }

    /// <summary>Nothing of the former actor stays; least of all markup, which would read a nickname as tags.</summary>
    private void ResetLook()
    {
        m_uiGaugeText!.Tags = false;
        ApplySetting(Color.White, Red, showGauge: false, isHard: false);
        SetActive(m_uiGaugeText, true);
        SetActiveIconTier(false);
        SetAttributeIcon("");
        SetBoadingPlayerName(false, "", Color.White);
        SetPowerIcon(isBuffed: false);
        HideStateDesc();
    }
}
