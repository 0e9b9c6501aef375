/*
 * Keeps a limited set of slots filled with actors, while subclasses decide who stays, who may
 * enter and who is marked. At each interval UpdateTargetList empties the slots whose actor no
 * longer qualifies, then puts candidates into the free ones, so occupied slots don't move. Show
 * subscribes to the controllers' target events, which drive the highlight, and Hide or destruction
 * unsubscribes. A click sets or clears the manual target.
 */
using System.Numerics;
using Engine;

/// <summary>A short list of enemies nearby; a click on one makes it the player's target. An enemy keeps its slot while it qualifies.</summary>
[PlainTemplate(false)]
public abstract class TargetingGuideBase : UIBase
{
    private float m_UpdateIntervalCurrent;
    /// <summary>
    /// The controllers subscribed to now. They are remembered so that Follow unsubscribes from
    /// these same ones, even if PlayerSide offers others by then.
    /// </summary>
    private ITargetingController?[] followed = [];

    public UI_PartyStatusItem[] m_items = [];
    [Optional] public SceneObject? m_RefreshButton;
    public float m_UpdateInterval = 1;
    public Box m_GridRectTransform;
    public float m_LimitRadius = 50;

    public bool ListsAnybody => Owner.IsLive && m_partyStatusItems.Exists(static slot => slot.LivingObject.Exists());

    /// <summary>The slots that are in use in this scene.</summary>
    protected List<UI_PartyStatusItem> m_partyStatusItems { get; } = [];

    /// <summary>
    /// An upper limit only: with fewer items than this, there are fewer slots.
    /// </summary>
    protected virtual int SlotCount => 4;

    protected static SceneManager Scene => SceneManager.instance;

    public override void OnAwake() =>
        m_LimitRadius = ClientConfigDataTable.instance.FindFloatValue(ClientConfigData.Keys.PVP_TARGETING_LIMIT_DISTANCE, m_LimitRadius);

    public virtual void Show()
    {
        SetActiveObject(true);
        Follow(PlayerSide.Controller, PlayerSide.VehicleController);
    }

    public void Hide()
    {
        SetActiveObject(false);
        StopListening();
    }

    /// <summary>
    /// Frees the slots except the targeted one, so that the best candidates of the moment can take
    /// them.
    /// </summary>
    public void OnClick_Refresh()
    {
        HideAllItems(exceptTargeting: true);
        UpdateTargetList();
    }

    public void OnClick_PartyStatusItem(UI_PartyStatusItem? slot)
    {
        if (!slot.Exists() || !slot.LivingObject.Exists() || !PlayerSide.Controller.Exists() || !m_partyStatusItems.Contains(slot))
            return;

        LatePresses.TakeAsOne();
        // Read before the targets are cleared, since clearing can change the mark. A click on the
        // slot already chosen stops after the clearing and so works as a toggle.
        var wasChosen = slot.IsTargeted;
        PlayerSide.ClearManualTargets();
        if (wasChosen)
            return;

        Choose(PlayerSide.Controller, slot.LivingObject);
        Choose(PlayerSide.VehicleController, slot.LivingObject);
        OnTargetPicked();
    }

    public void OnAutoTargetChanged(LivingObject? target)
    {
        // Goes through all the slots, so the old highlight goes out as the new one lights; a
        // missing target puts out every one.
        foreach (var slot in m_partyStatusItems)
            slot.SetActiveEffectTargeting(target.Exists() && slot.LivingObject == target && IsMarked(target));
    }

    public void HideAllItems(bool exceptTargeting)
    {
        foreach (var slot in m_partyStatusItems)
        {
            if (!exceptTargeting || !slot.IsTargeted)
                slot.Hide();
        }
    }

    public void UpdateTargetList()
    {
        if (!PlayerSide.Player.Exists())
            return;

        foreach (var slot in m_partyStatusItems)
        {
            // Death alone removes only monsters; for a dead character, Stays decides.
            if (!slot.LivingObject.Exists() || (slot.LivingObject is MonsterObject && slot.LivingObject.IsDie()) || !Stays(slot.LivingObject))
                slot.Hide();
        }

        using var scope = new ListPoolScope<LivingObject>(out var candidates);
        FindCandidates(candidates);
        Fill(candidates);
    }

    protected abstract bool Stays(LivingObject actor);

    /// <summary>Adds those who may take a free slot, the best first.</summary>
    protected abstract void FindCandidates(List<LivingObject> candidates);

    protected abstract bool IsMarked(LivingObject target);

    protected abstract void OnTargetPicked();

    protected static bool IsOnTheMap(LivingObject actor) =>
        actor is MonsterObject monster && MonsterManager.instance.MonstersByFieldObjectID.ContainsValue(monster);

    /// <summary>
    /// Reads the player without a check, so the caller must know that one exists, as
    /// UpdateTargetList makes sure before calling the subclass. Field bosses are left out whatever
    /// their realm.
    /// </summary>
    protected static bool IsHostile(MonsterObject monster) =>
        monster.Owner.Active && !monster.IsDie() && monster.MobType != E_MOB_TYPE.FIELD_BOSS
        && RealmDataTable.instance.GetRelation(monster.Realm, (E_REALM)PlayerSide.Player!.CharacterData.Record!.Realm) != RealmRelations.Friend;

    protected bool IsInRange(LivingObject actor, LivingObject center) => Vector3.Distance(actor.Owner.Position, center.Owner.Position) <= m_LimitRadius;

    /// <summary>
    /// Following nobody is the same as unsubscribing from the current controllers.
    /// </summary>
    protected virtual void StopListening() => Follow();

    protected override void WhenStarted()
    {
        // All items are hidden, including those beyond SlotCount, which are never filled
        // afterwards.
        foreach (var slot in m_items)
            slot.Hide();
        m_partyStatusItems.AddRange(m_items.Take(SlotCount));
        foreach (var slot in m_partyStatusItems)
            slot.Owner.SetParent(m_GridRectTransform.Owner);
    }

    protected override void WhenEnabled()
    {
        HideAllItems(exceptTargeting: false);
        if (Configuration.TargetingAutoHiding || Scene.IsArenaColosseumScene())
            m_RefreshButton.ShowIf(false);
    }

    protected override void EachFrame()
    {
        m_UpdateIntervalCurrent += Clock.Delta;
        if (m_UpdateIntervalCurrent < m_UpdateInterval)
            return;

        // The surplus is carried over instead of being set to zero: 1.02 with an interval of 1
        // leaves 0.02, so the updates don't drift.
        m_UpdateIntervalCurrent -= m_UpdateInterval;
        UpdateTargetList();
    }

    protected override void WhenDestroyed() => StopListening();

    private static void Choose<T>(T? controller, LivingObject target) where T : BController, ITargetingController
    {
        // Either controller may be missing, the vehicle's for example, and is then skipped.
        if (!controller.Exists())
            return;

        controller.ManualTargeting(target);
        controller.UpdateTopGaugeUI();
    }

    private void Follow(params ITargetingController?[] controllers)
    {
        // The old handlers come off before the new ones go on, so calling Show twice doesn't
        // attach the handler twice.
        foreach (var controller in followed)
            controller?.AutoTargetChangedEvent.Remove(OnAutoTargetChanged);
        followed = controllers;
        foreach (var controller in followed)
            controller?.AutoTargetChangedEvent.Add(OnAutoTargetChanged);
    }

    private void Fill(List<LivingObject> candidates)
    {
        var wasEmpty = true;
        foreach (var slot in m_partyStatusItems)
        {
            if (!slot.LivingObject.Exists())
                continue;

            // Whoever holds a slot already leaves the candidates, or he would be listed twice.
            // Remove takes out one entry, so FindCandidates must not add an actor more than once.
            candidates.Remove(slot.LivingObject);
            wasEmpty = false;
        }
        // Announced only when an empty list is about to get its first entry, not at each refill.
        if (wasEmpty && candidates.Count > 0)
            UIManager.instance.OnOpenUi.DoEach(nameof(UI_PartyStatusItem));

        // Moves on only when a slot is filled: with A, a free slot and C, and candidates D and E,
        // D goes into the middle and E is left out.
        var next = 0;
        foreach (var slot in m_partyStatusItems)
        {
            if (slot.LivingObject.Exists() || next == candidates.Count)
                continue;

            // Whatever is not a character is cast to a monster, so FindCandidates may supply only
            // these two kinds.
            if (candidates[next] is CharacterObject character)
                slot.SetData(character);
            else
                slot.SetData((MonsterObject)candidates[next]);
            slot.SetActiveObject(true);
            next++;
        }
    }

    /// <summary>The nearer one first.</summary>
    public sealed class SortByDistanceComparer : IComparer<LivingObject>
    {
        public SceneObject? Center { get; set; }

        /// <summary>
        /// Set Center before sorting: without it all actors compare as equal and the order says
        /// nothing about distance. Neither actor may be null once there is a centre.
        /// </summary>
        public int Compare(LivingObject? left, LivingObject? right) => Center.Exists()
            ? Vector3.Distance(Center.Position, left!.Owner.Position).CompareTo(Vector3.Distance(Center.Position, right!.Owner.Position))
            : 0;
    }
}
