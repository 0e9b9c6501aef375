/*
 * Picks out the harvests that accepted quests ask for, gives them name tags and chooses the one
 * the sampling button acts on. OnUpdateQuestTargetHarvest rebuilds the wanted kinds, and harvests
 * add and remove themselves as the player comes near or leaves. From these two lists
 * UpdateHarvestTargetUI finds the nearest candidate, while UpdateHarvestNameTag goes through the
 * whole map. Both rely on IsWanted, so a tag and a target follow the same rule.
 */
using System.Numerics;
using Engine;

// Which harvests the quests ask for, and how they are pointed out.
public sealed partial class HarvestManager
{
    private readonly List<HarvestObject> m_nearHarvests = [];
    /// <summary>
    /// m_questTargets lasts until the quests change; m_soughtKinds is a buffer that KindsOf refills
    /// for a single search.
    /// </summary>
    private readonly List<int> m_questTargets = [], m_soughtKinds = [];
    private readonly List<HarvestNameTag> m_nameTagPool = [];
    private readonly ReachMarker m_marker = new(ActionButtonState.Sampling);

    /// <summary>What the sampling button acts on.</summary>
    public HarvestObject? TargetHarvest { get; private set; }

    /// <summary>Shows or hides the tags that there are now.</summary>
    public bool ShowNameTag
    {
        set
        {
            foreach (var harvest in m_harvests)
            {
                if (harvest.CurHarvestNameTag.Exists())
                    harvest.CurHarvestNameTag.Owner.Active = value;
            }
        }
    }

    public void AddGatherableObject(HarvestObject harvest)
    {
        // Remove takes out one occurrence, so a harvest entered twice would stay listed after the
        // player has left.
        if (!m_nearHarvests.Contains(harvest))
            m_nearHarvests.Add(harvest);
    }

    public void RemoveGatherableObject(HarvestObject harvest) => m_nearHarvests.Remove(harvest);

    /// <summary>
    /// Searches just the harvests within reach, and gives null when none of them is wanted.
    /// </summary>
    public HarvestObject? GetNearestGatherableObject(Vector3 position) => Nearest(m_nearHarvests, m_questTargets, position);

    /// <summary>On the whole map.</summary>
    public HarvestObject? GetNearestHarvestForQuest(QuestProcess quest) => CharacterManager.instance.Player is var player && player.Exists()
        ? Nearest(m_harvests, KindsOf(quest), player.Owner.Position)
        : null;

    public void OnUpdateQuestTargetHarvest(QuestProcess? questProcess)
    {
        // Rebuilt from scratch, so kinds of finished quests drop out. A kind that two quests share
        // appears twice, which does no harm to a Contains check.
        m_questTargets.Clear();
        foreach (var quest in QuestManager.instance.AcceptedHarvestQuestProcessList)
            m_questTargets.AddRange(quest.ProcessData.RefTargetIndexList);
    }

    public void CreateHarvestTargetObject() => m_marker.CreateRing(Owner);

    /// <summary>
    /// The returned list is shared: the next call overwrites it, so use it at once and don't keep
    /// it.
    /// </summary>
    private List<int> KindsOf(QuestProcess quest)
    {
        m_soughtKinds.Clear();
        foreach (var kind in quest.ProcessData.RefTargetIndexList)
            m_soughtKinds.Add(kind);
        return m_soughtKinds;
    }

    /// <summary>
    /// The existence check must come first, because CanGathering reads the harvest's owner and
    /// controller.
    /// </summary>
    private static bool IsWanted(HarvestObject harvest, List<int> kinds) => harvest.Exists() && harvest.CanGathering() && kinds.Contains(harvest.CurHarvestData.Index);

    private static HarvestObject? Nearest(List<HarvestObject> harvests, List<int> kinds, Vector3 position)
    {
        var (nearest, least) = (default(HarvestObject), float.MaxValue);
        foreach (var harvest in harvests)
        {
            // Squared distances keep the order without a square root: 3 and 4 units compare as 9
            // and 16. On a tie the earlier harvest in the list wins.
            if (IsWanted(harvest, kinds) && Vector3.DistanceSquared(harvest.Owner.Position, position) is var distance && distance < least)
                (nearest, least) = (harvest, distance);
        }
        return nearest;
    }

    private void UpdateHarvestTargetUI()
    {
        if (CharacterManager.instance.Player is var player && !player.Exists())
            return;

        var candidate = GetNearestGatherableObject(player.Owner.Position);
        // The marker needs the old and the new target, so it moves before TargetHarvest is
        // overwritten.
        m_marker.Move(TargetHarvest, candidate);
        TargetHarvest = candidate;
    }

    private void UpdateHarvestNameTag()
    {
        // Tags stay as they are during screenshot mode, neither given out nor taken back.
        if (UIManager.instance.ScreenShotMode && !Configuration.ShowMonsterInfoScreenShotMode)
            return;

        foreach (var harvest in m_harvests)
        {
            // A harvest that died or is no longer asked for gives its tag back; a wanted one
            // without a tag gets one, and the property's setter fills in name and position.
            if (!IsWanted(harvest, m_questTargets))
                TakeNameTagFrom(harvest);
            else if (!harvest.CurHarvestNameTag.Exists())
                harvest.CurHarvestNameTag = GetHarvestNameTagFromPool();
        }
    }

    private void TakeNameTagFrom(HarvestObject harvest)
    {
        if (harvest.CurHarvestNameTag.Exists())
            AddHarvestNameTagToPool(harvest.CurHarvestNameTag);
        // Cleared even when the tag no longer exists, so that no dead reference remains.
        harvest.CurHarvestNameTag = null;
    }

    private HarvestNameTag GetHarvestNameTagFromPool()
    {
        // Takes the oldest spare tag; the prefab is loaded and copied only when the pool is empty.
        if (m_nameTagPool is not [var tag, ..])
            return GameResourceManager.instance.Load<SceneObject>("UI/Prefab/HarvestNameTag")!.Copy().Get<HarvestNameTag>()!;

        m_nameTagPool.RemoveAt(0);
        tag.Owner.Active = true;
        return tag;
    }

    private void AddHarvestNameTagToPool(HarvestNameTag tag)
    {
        tag.Owner.Active = false;
        m_nameTagPool.Add(tag);
    }
}
