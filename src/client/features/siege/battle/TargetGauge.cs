using Engine;

/// <summary>An object of a battlefield that is worth a walk: its icon in the colour of its side, its health, and a button that leads there.</summary>
public abstract class TargetGauge : BComponent
{
    /// <summary>The target is dead, or of no use.</summary>
    protected static readonly Color s_InactivateGaugeColor = new(0.5f, 0.5f, 0.5f);

    private readonly Subscriptions m_whileBound = new();
    private LivingObject? m_actor;

    public Image m_GaugeImage;

    /// <summary>The player is on his way there.</summary>
    public SceneObject m_ChaseTag;
    public UI_Gauge m_ObjectHp;
    [Optional] public Label? m_ObjectHpPercentage;

    public XAction<TargetGauge> OnChaseButtonClick { get; } = new();

    public MapObjectData? TargetMapObjectData { get; private set; }

    /// <summary>The health may be seen now.</summary>
    protected virtual bool ShowsHealth => true;

    /// <summary>Until the server has told of the target.</summary>
    protected virtual Color ColorOfUnknown => Color.White;

    public void OnClickChaseButton()
    {
        LatePresses.TakeAsOne();
        OnChaseButtonClick.DoEach(this);
    }

    public void SetChaseEffect(bool enable) => m_ChaseTag.Active = enable;

    /// <param name="target">Null hides the gauge.</param>
    public void SetMapObjectData(MapObjectData? target)
    {
        m_whileBound.Clear();
        TargetMapObjectData = target;
        var isShown = target is { MapObjectType: MapObjectData.DataType.Monster or MapObjectData.DataType.ControllableObject or MapObjectData.DataType.InteractableObject };
        Owner.Active = isShown;
        if (isShown && Owner.IsLive)
            Bind();
    }

    protected abstract Color ColorOf(LivingObject target);

    /// <summary>Whether it is seen depends on something that has changed.</summary>
    protected void ShowHealth()
    {
        var isShown = ShowsHealth && m_ObjectHp.CurValue > 0;
        m_ObjectHp.Owner.Active = isShown;
        m_ObjectHpPercentage.ShowIf(isShown);
    }

    /// <summary>What else a gauge of its kind follows while it has a target.</summary>
    protected virtual void Follow(MapObjectData target, Subscriptions whileBound) { }

    /// <summary>For a thing that has no health, such as the core of a castle.</summary>
    protected virtual Color ColorOf(InteractableObject? thing) => s_InactivateGaugeColor;

    protected override void WhenEnabled()
    {
        if (TargetMapObjectData is not null)
            Bind();
    }

    protected override void WhenDisabled() => m_whileBound.Clear();

    private static string? IconOf(MapObjectData target) => target.MapObjectType switch
    {
        MapObjectData.DataType.Monster => MonsterDataTable.instance.GetItemFromPool(target.ObjectID) is { } row ? row.IconName : null,
        MapObjectData.DataType.ControllableObject => ControllableObjectDataTable.instance.GetItemFromPool(target.ObjectID)?.IconName,
        _ => InteractableObjectDataTable.instance.Get(target.ObjectID)?.IconName,
    };

    /// <param name="actor">The target's, where its place on the map does not know it yet.</param>
    private void Bind(LivingObject? actor = null)
    {
        m_whileBound.Clear();
        var target = TargetMapObjectData!;
        m_GaugeImage.Sprite = DungeonLooks.SpriteOf(IconOf(target));
        m_ObjectHp.Initialize(0, 1);
        if (target.MapObjectType == MapObjectData.DataType.InteractableObject)
        {
            var thing = target.MapObject.Exists() ? target.MapObject.Get<InteractableObject>() : null;
            m_GaugeImage.Color = ColorOf(thing.Exists() ? thing : null);
        }
        else
        {
            // It may come, or come again, later.
            m_whileBound.Add(MonsterManager.instance.OnMonsterCreated, OnMonsterCreated);
            m_whileBound.Add(ControllableObjectManager.instance.OnControllableObjectCreated, OnControllableObjectCreated);
            Watch(actor.Exists() ? actor : target.MapObject.Exists() ? target.MapObject.Get<LivingObject>() : null);
        }
        Follow(target, m_whileBound);
        ShowHealth();
    }

    private void Watch(LivingObject? actor)
    {
        m_actor = actor;
        ShowColor();
        if (!actor.Exists())
            return;
        m_whileBound.Add(actor.OnSpawnEvent, OnActorCheckEvent);
        m_whileBound.Add(actor.OnDeadEvent, OnActorCheckEvent);
        m_whileBound.Add(actor.OnIdFriendFoeChanged, OnLooksChanged);
        if (actor is ControllableObject weapon)
            m_whileBound.Add(weapon.OnStateCallback, OnLooksChanged);
        m_whileBound.Bind(actor.LivingData.MaxHealth, OnUpdateMaxHP);
        m_whileBound.Bind(actor.LivingData.Health, OnUpdateHP);
    }

    private void OnLooksChanged(LivingObject actor) => ShowColor();

    private void ShowColor() => m_GaugeImage.Color = !m_actor.Exists() || m_actor.ActorID == 0 ? ColorOfUnknown
        : m_actor.IsDie() || m_actor is ControllableObject { State: ControllableObjState.INACTIVE } ? s_InactivateGaugeColor
        : ColorOf(m_actor);

    private void OnUpdateHP(float health, ParameterType parameter)
    {
        m_ObjectHp.CurValue = health;
        m_ObjectHp.UpdateView();
        ShowHealth();
        ShowColor();
    }

    private void OnUpdateMaxHP(float value, ParameterType parameter)
    {
        m_ObjectHp.MaxValue = value;
        m_ObjectHp.UpdateView();
    }

    private void OnMonsterCreated(MonsterObject monster) => OnCreated(monster.MapObjectInfoData, monster);

    private void OnControllableObjectCreated(ControllableObject weapon) => OnCreated(weapon.MapObjectData, weapon);

    private void OnCreated(MapObjectData? place, LivingObject actor)
    {
        if (place is not null && place == TargetMapObjectData)
            Bind(actor);
    }

    private void OnActorCheckEvent(LivingObject actor) => Bind(actor);
}

/// <summary>The gauge at the top of a battlefield: the time, the fighters who are there, and the targets of the area that the player is in.</summary>
public abstract class TargetGauges<TGauge> : UIBase where TGauge : TargetGauge
{
    /// <summary>The player is led there, whatever area he passes on his way.</summary>
    private MapObjectData? m_chased;

    public SceneObject m_Clock, m_PrepareGroup, m_PlayingGroup;
    public Label m_RemainTimeText, m_PlayerCount;

    protected abstract TGauge[] Gauges { get; }

    /// <summary>Until the phase ends.</summary>
    protected abstract RemainTime Remaining { get; }

    public void StartAutoSiegeChaseIndicator(MapObjectData? target)
    {
        m_chased = target;
        ShowChase();
    }

    public void StopAutoSiegeChaseIndicator() => StartAutoSiegeChaseIndicator(null);

    /// <param name="isPlaying">Null between the phases that have a clock.</param>
    protected void ShowPhase(bool? isPlaying)
    {
        (m_PrepareGroup.Active, m_PlayingGroup.Active) = (isPlaying == false, isPlaying == true);
        m_Clock.Active = isPlaying is not null;
        CancelTimer(UpdateRemainTime);
        if (isPlaying is not null)
            UpdateRemainTime();
    }

    /// <summary>Called with each second that is shown.</summary>
    protected virtual void OnSecond(int seconds) { }

    /// <param name="objects">Numbers of the map's objects. Null keeps what is shown.</param>
    protected void ShowTargets(int[]? objects)
    {
        if (objects is null)
            return;
        for (var i = 0; i < Gauges.Length; i++)
        {
            var gauge = Gauges[i];
            gauge.OnChaseButtonClick.Remove(OnChaseClick);
            gauge.SetMapObjectData(i < objects.Length ? MapObjectManager.instance.MapObjectDataFile.Get(MapObjectManager.ToMapObjectID(objects[i])) : null);
            gauge.OnChaseButtonClick.Add(OnChaseClick);
        }
        ShowChase();
    }

    private void OnChaseClick(TargetGauge clicked)
    {
        if (clicked.TargetMapObjectData == m_chased || !SiegeManager.instance.StartAutoSiegeChase(clicked.TargetMapObjectData))
            SiegeManager.instance.StopAutoSiegeChase();
    }

    private void ShowChase()
    {
        foreach (var gauge in Gauges)
            gauge.SetChaseEffect(m_chased is not null && gauge.TargetMapObjectData == m_chased);
    }

    /// <summary>Comes again when the next second begins.</summary>
    private void UpdateRemainTime()
    {
        float left = Remaining;
        var seconds = (int)MathF.Ceiling(left);
        m_RemainTimeText.Text = ShortTexts.Format("{0:00}:{1:00}", seconds / 60, seconds % 60);
        OnSecond(seconds);
        if (seconds > 0)
            After(left % 1 is > 0 and var fraction ? fraction : 1, UpdateRemainTime);
    }
}
