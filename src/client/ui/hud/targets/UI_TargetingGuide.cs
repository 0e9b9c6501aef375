/*
 * Picks which hostile players, and in raid scenes monsters, fill the slots of the guide, and
 * decides when its refresh button shows. FindCandidates collects and sorts those who may enter the
 * list, while Stays judges those who are already in it. Deaths and removed characters empty a slot
 * at once through RemoveItem. Show starts listening for removals and StopListening ends it, so the
 * two must stay paired.
 */
using Engine;

/// <summary>Lists the hostile players nearby, and in raids the monsters too.</summary>
[PlainTemplate(false)]
public class UI_TargetingGuide : TargetingGuideBase
{
    /// <summary>
    /// Must stay one instance: the cached delegate is bound to it, so a Center set before a sort
    /// reaches the delegate made earlier.
    /// </summary>
    private readonly SortByDistanceComparer m_SortByDistanceComparer = new();
    private readonly SortByHpComparer m_SortByHpComparer = new();

    // Sorting with a comparer would make a delegate each time.
    private Comparison<LivingObject> ByDistance => field ??= m_SortByDistanceComparer.Compare;
    private Comparison<LivingObject> ByHealth => field ??= m_SortByHpComparer.Compare;
    private float m_AutoHidingIntervalCurrent;

    /// <summary>How long the refresh button stays when the list is empty.</summary>
    public float m_AutoHidingInterval = 3;

    protected override int SlotCount => Scene.IsArenaColosseumScene() ? 5 : 4;

    public override void Show()
    {
        // Showing twice would otherwise register OnCharacterRemoved twice.
        StopListening();
        base.Show();
        if (CharacterManager.instance is var characters && characters.Exists())
            characters.OnCharacterRemoved.Add(OnCharacterRemoved);
    }

    public void OnDead(CharacterObject? victim) => RemoveItem(victim);

    public void OnCharacterRemoved(CharacterObject character) => RemoveItem(character);

    /// <summary>
    /// Players must stay in range, but raid monsters need only be on the map. Death is not tested
    /// here; OnDead clears the slot for that.
    /// </summary>
    protected override bool Stays(LivingObject actor) => actor is CharacterObject character
        ? character.IsOtherPlayer && IsEnemyInRange(character)
        : Scene.IsRaidTypeScene() && IsOnTheMap(actor);

    protected override void FindCandidates(List<LivingObject> candidates)
    {
        foreach (var other in CharacterManager.instance.CharacterList)
        {
            // The dead and those boarding a controllable object are kept from entering, on top of
            // the range test that Stays makes as well.
            if (other.Exists() && other.IsOtherPlayer && IsEnemyInRange(other) && !other.IsDie() && !other.CompareAIState(AIStateTypes.ControllableObjectBoarding))
                candidates.Add(other);
        }

        var isRaid = Scene.IsRaidTypeScene();
        foreach (var monster in MonsterManager.instance.MonstersByFieldObjectID.Values)
        {
            if (isRaid && monster.Exists() && IsHostile(monster))
                candidates.Add(monster);
        }

        // Has to be set before the sort, as distances are measured from it. Raids sort by distance
        // whatever the setting says; elsewhere the setting chooses between distance and health.
        m_SortByDistanceComparer.Center = PlayerSide.Actor!.Owner;
        candidates.Sort(Configuration.TargetingDistance || isRaid ? ByDistance : ByHealth);
    }

    protected override bool IsMarked(LivingObject target) => PlayerSide.IsManualTarget(target);

    /// <summary>Who uses his skills by hand does so against this enemy, too.</summary>
    protected override void OnTargetPicked()
    {
        // Changes the play type only when the player is in manual play and tracing is enabled; in
        // other cases the pick leaves the battle settings alone.
        var battle = UserDataStorage.BattleInfo;
        if (battle.PlayType.Value != BattlePlayType.Manual || !AutoBattleDataTable.instance.IsTraceEnabled())
            return;

        battle.SetToPrimaryPlayType();
        battle.FightsPicked = true;
    }

    protected override void StopListening()
    {
        base.StopListening();
        if (CharacterManager.instance is var characters && characters.Exists())
            characters.OnCharacterRemoved.Remove(OnCharacterRemoved);
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        // Comes after the base call, so the colosseum's radius replaces whatever was set before.
        if (Scene.IsArenaColosseumScene())
            m_LimitRadius = GameApp.instance.ManualTargetReleaseDistance;
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        UpdateRefresh();
    }

    /// <summary>
    /// Without a battle state controller the relation is null, which is not Friend, so the
    /// character counts as an enemy.
    /// </summary>
    private bool IsEnemyInRange(CharacterObject character) =>
        PlayerSide.Actor is var side && IsInRange(character, side!) && side!.Controllers.BattleStateController?.GetRelationWith(character) != RealmRelations.Friend;

    private void RemoveItem(CharacterObject? character)
    {
        // Empty slots are skipped, so a null character matches nothing.
        foreach (var slot in m_partyStatusItems)
        {
            if (slot.Character.Exists() && slot.Character == character)
                slot.Hide();
        }
    }

    /// <summary>
    /// The time runs only while the button is visible and the slots are empty. With the default of
    /// 3 and frames of 0.5 seconds, a count from 0 hides the button on the sixth frame.
    /// </summary>
    public void UpdateRefresh()
    {
        if (!m_RefreshButton.Exists())
            return;

        if (Scene.IsArenaColosseumScene())
        {
            m_RefreshButton.Active = false;
        }
        else if (!Configuration.TargetingAutoHiding || m_partyStatusItems.Exists(static slot => slot.Character.Exists()))
        {
            m_RefreshButton.Active = true;
        }
        else if (m_RefreshButton.Active && (m_AutoHidingIntervalCurrent += Clock.Delta) >= m_AutoHidingInterval)
        {
            m_AutoHidingIntervalCurrent = 0;
            m_RefreshButton.Active = false;
        }
    }

    /// <summary>The more wounded one first.</summary>
    public sealed class SortByHpComparer : IComparer<LivingObject>
    {
        public int Compare(LivingObject? left, LivingObject? right) => RatioOf(left!.LivingData).CompareTo(RatioOf(right!.LivingData));

        /// <summary>
        /// A maximum of 0 gives 1, the same as full health, which avoids the division and puts such
        /// a target behind the wounded.
        /// </summary>
        private static float RatioOf(LivingObjectData data) => data.MaxHealth.Value > 0 ? data.Health.Value / data.MaxHealth.Value : 1;
    }
}
