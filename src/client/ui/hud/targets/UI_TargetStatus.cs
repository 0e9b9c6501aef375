/*
 * Follows one target at a time with its name, health gauge, icons and manual-target mark. Show
 * releases the old target, stores the new one with its controller, and lets Fill set the values
 * and bind the health; the colours and submenu come after. EachFrame checks that the target still
 * exists and is near enough, and otherwise calls Hide, as does health falling to zero. Hide
 * resumes the boss panel while m_enabledUIBossStatus is set. OnAwake has to run before the first
 * Show, since it stores the home position and the health delegates.
 */
using System.Numerics;
using Engine;

/// <summary>
/// The panel of the player's target. It hides by moving away and so keeps running: it ends by itself when the target dies
/// or is left behind, and then gives the top of the screen back to the boss panel.
/// </summary>
[PlainTemplate(false)]
public sealed partial class UI_TargetStatus : UIBase
{
    public const string EFFECT_NAME_TARGET_EFFECT = "fx_targeting_billboard";
    /// <summary>
    /// SecondsOfRoom is how long the layout keeps the panel's place after it has hidden.
    /// </summary>
    private const float ShineSeconds = 2, SecondsOfRoom = 10;

    public static readonly Vector2 OFFSCREEN = new(100000);

    private Vector2 m_OriginalLocalPosition;
    private ControllableObjectController? m_CtrllableObjectController;
    private PlayerController? m_PlayerController;
    private LivingObject? m_target;
    private bool m_enabledUIBossStatus;
    /// <summary>
    /// Minus infinity makes the time since hiding infinite, so a panel that has not been shown yet
    /// holds no room.
    /// </summary>
    private float m_hiddenAt = float.NegativeInfinity;
    /// <summary>
    /// Kept in fields because Unbind must get the same delegate that was bound; a lambda written
    /// anew there would be a different one.
    /// </summary>
    private SourceValue<float>.OnValueChangeDelegate OnUpdateHPFunction = null!;
    private SourceValue<float>.OnValueChangeDelegate OnUpdateMaxHPFunction = null!;

    public UI_GaugeSimple m_uiGauge;
    public Label m_uiObjectName;
    public UIBlingEffectPropertyAdapter m_blingEffectAdapter;
    public SceneObject m_manualTargetFocusing;
    public SceneObject m_attributae;
    public Image m_attributaeIcon;
    public Box m_Contents;
    public BVerticalLayoutElement m_Layout;

    public bool IsVisible { get; private set; }

    /// <summary>The one that showed the target.</summary>
    private BController? Controller => m_PlayerController.Exists() ? m_PlayerController : m_CtrllableObjectController;

    public override void OnAwake()
    {
        // Read before SetVisible can move the contents, or OFFSCREEN would become the home
        // position.
        m_OriginalLocalPosition = m_Contents.Place;
        OnUpdateHPFunction = (hp, _) => OnUpdateHP(hp);
        OnUpdateMaxHPFunction = (maxHp, _) => OnUpdateMaxHP(maxHp);
    }

    public void Show(PlayerController playerController, LivingObject? target) => Show(playerController, null, target);

    public void Show(ControllableObjectController ctrllableObjectController, LivingObject? target) => Show(null, ctrllableObjectController, target);

    /// <summary>
    /// Has to bear being repeated: EachFrame calls it in each frame without a target, and each call
    /// resumes the boss panel while the flag is set.
    /// </summary>
    public void Hide()
    {
        ReleaseTarget();
        if (m_uiFriendRequest_Popup.Exists())
            UIManager.instance.Delete(m_uiFriendRequest_Popup.uiFrame);
        m_uiFriendRequest_Popup = null;

        SetVisible(false);
        if (m_enabledUIBossStatus)
            UI_BossStatus.Resume();
    }

    public void AddBossStatus() => m_enabledUIBossStatus = true;

    public void RemoveBossStatus() => m_enabledUIBossStatus = false;

    /// <summary>Chooses the shown target by hand, or lets the chosen one go.</summary>
    public void OnClick_Body()
    {
        if (!Controller.Exists())
            return;

        LatePresses.TakeAsOne();
        var targeting = (ITargetingController)Controller;
        if (targeting.IsManualTargetExist())
            targeting.ClearManualTarget();
        else
            targeting.ManualTargeting(m_target);
        targeting.UpdateTopGaugeUI();
    }

    public void OnUpdateHP(float hp) => UpdateHPWithAnimation(hp, true);

    public void OnUpdateMaxHP(float maxHp)
    {
        m_uiGauge.MaxValue = maxHp;
        m_uiGauge.UpdateView();
    }

    public void UpdateHPWithAnimation(float hp, bool useAnimation)
    {
        m_uiGauge.CurValue = hp;
        // Hide also unbinds, so health reaching zero ends the updates from within the update
        // itself.
        if (hp <= 0)
            Hide();
        else
            m_uiGauge.UpdateViewWithAnimation(useAnimation);
    }

    public void OnConflictUIHeightChanged(float conflictUIHeight, ParameterType parameterType) =>
        rectTransform.Place = rectTransform.Place with { Y = -conflictUIHeight };

    public void SetNPCTargetStatus(NPCObject npc)
    {
        const float Full = 100;
        SetRealmColor();
        m_uiSubMenuButton.ShowIf(false);
        m_uiObjectName.Text = npc.Name;
        // The gauge does not use an NPC's own health; 100 of 100 simply fills it. The maximum goes
        // first so that the value is drawn against it.
        OnUpdateMaxHP(Full);
        UpdateHPWithAnimation(Full, false);
    }

    protected override void WhenStarted() => Subscribe();

    protected override void EachFrame()
    {
        // The calls to a contest stand below the open menu.
        m_Layout.Size = m_uiSubMenu.Active ? rectTransform.Height + m_uiSubMenu.Get<Box>()!.Height : 0;
        if (m_target.Exists() && IsTargetInReleaseDistance(m_target))
            UpdateManualTargetFocusing();
        else
            Hide();
    }

    /// <summary>The next enemy is near in a fight: a call below would jump away from the mouse with each. A boss has a panel of his own there.</summary>
    protected override void EachLateFrame() =>
        m_Layout.Enabled = IsVisible || !UI_BossStatus.IsUIShowing() && Clock.UnscaledTime - m_hiddenAt < SecondsOfRoom;

    /// <summary>
    /// These bindings are not tied to the panel's life as the WhileAlive ones are, so they have to
    /// be removed by hand.
    /// </summary>
    protected override void WhenDestroyed() => Unbind();

    private void Show(PlayerController? player, ControllableObjectController? vehicle, LivingObject? target)
    {
        // A null target does not clear the panel; that takes Hide. The same target returns early,
        // so repeated calls do not close the menu or restart the shine.
        if (!target.Exists() || target == m_target)
            return;

        ReleaseTarget();
        (m_PlayerController, m_CtrllableObjectController, m_target) = (player, vehicle, target);
        // Another kind of object is still stored as the target, but the contents stay off the
        // screen.
        SetVisible(target is CharacterObject or MonsterObject or ControllableObject);
        if (!IsVisible)
            return;

        Fill(target);
        if (!GameAppPrePlay.IsPrePlay)
            OnUpdatePlayerParty(null);
        SetRealmColor();
        SetTargetIcon();
        UpdateView_ButtonRequestFriend();
        UpdateView_ButtonRequestGuild();
    }

    private void Fill(LivingObject target)
    {
        var data = target.LivingData;
        var character = target as CharacterObject;
        m_uiSubMenuButton.ShowIf(character.Exists() && Controller!.m_Owner.Controllers.BattleStateController.IsFriendRelationWith(target));
        m_uiObjectName.Tags = target is MonsterObject && SceneManager.instance.IsGenocideDungeonScene();
        m_uiObjectName.Text = character.Exists() ? character.CharacterData.CharacterNick : data.Name;
        SetAttributeIcon(target as MonsterObject);
        m_uiGauge.MaxValue = data.MaxHealth.Value;
        UpdateHPWithAnimation(data.Health.Value, false);
        // A target with no health left has just been hidden and released by the line above;
        // binding it now would tie the panel to a dead target.
        if (!IsVisible)
            return;

        SourceValueManager<float>.Bind(OnUpdateHPFunction, data.Health, true);
        SourceValueManager<float>.Bind(OnUpdateMaxHPFunction, data.MaxHealth, true);
        if (IsRevengeTarget(character))
            ShowHighlight();
    }

    private void ReleaseTarget()
    {
        m_target = null;
        Unbind();
        m_uiSubMenu.Active = false;
        m_blingEffectAdapter.ShowIf(false);
    }

    private void Unbind()
    {
        SourceValueManager<float>.Unbind(OnUpdateHPFunction);
        SourceValueManager<float>.Unbind(OnUpdateMaxHPFunction);
    }

    private void SetVisible(bool visible)
    {
        m_Contents.Place = visible ? m_OriginalLocalPosition : OFFSCREEN;
        // Stamped only when the panel was on screen, so the repeated Hide calls do not keep
        // extending the time of room.
        if (IsVisible)
            m_hiddenAt = Clock.UnscaledTime;
        IsVisible = visible;
    }

    private void SetAttributeIcon(MonsterObject? monster) => AttributeMarker.Show(m_attributae, m_attributaeIcon, monster);

    private void ShowHighlight()
    {
        var shine = m_blingEffectAdapter;
        // An earlier shine has to stop first, or its completion would switch the new one off
        // midway.
        Tweens.StopOn(shine);
        shine.factor = 0;
        shine.ShowIf(true);
        Tweens.Value(0f, 1f, ShineSeconds, factor => shine.factor = factor).Eased(Ease.OutExpo).On(shine).WhenComplete(() => shine.ShowIf(false));
    }

    private void UpdateManualTargetFocusing() =>
        m_manualTargetFocusing.Active = Controller.Exists() && ((ITargetingController)Controller).ManualTarget == m_target;

    private bool IsTargetInReleaseDistance(LivingObject target)
    {
        // Without a controller the distance counts as 0, so the target is kept. The limit itself
        // is still inside.
        var distance = Controller.Exists() ? Vector3.Distance(Controller.Owner.Position, target.Owner.Position) : 0;
        return distance <= (GameAppPrePlay.IsPrePlay ? GameAppPrePlay.instance.ManualTargetReleaseDistance : GameApp.instance.ManualTargetReleaseDistance);
    }
}

/// <summary>The icon of a monster's attribute, on the target panel and the boss panel.</summary>
internal static class AttributeMarker
{
    public static void Show(SceneObject holder, Image icon, MonsterObject? monster)
    {
        // A null monster switches the holder off, so callers can pass the result of a failed cast.
        // The sprite is fetched only for a monster that has an attribute.
        holder.Active = monster.Exists() && monster.MonsterData.Record.AttributeOptionType != E_ATTRIBUTE_OPTION_TYPE.NONE;
        if (holder.Active)
            icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(monster!.MonsterData.Record.AttributeIcon);
    }
}
