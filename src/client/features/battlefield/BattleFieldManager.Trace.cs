/*
 * Sorts the monsters worth leading the player to by kind, and holds when the next ones come and
 * how many there can be. The server's two spawn notices fill m_dicTraceMobInfo; monsters handed in
 * by callers fill m_BattleFieldTraceMonsterList, which tells a new arrival from one already met.
 * Counts, and the check before an announcement, look instead at the living, active monsters of
 * MonsterManager. GetTypeByMobIndex and GetTypeByRuleIndex find the kind, and in a holy war scene
 * they know eHalidom besides the kinds of the rule table.
 */
using Engine;

// The boxes, the elite monster and the dragon: which are there, and when the next ones come.
public sealed partial class BattleFieldManager
{
    private const string BossZoneEffectPath = "Effect/Prefab/BG/FX_Gold_Gragon_Magic";

    /// <summary>
    /// DataOf makes an entry on first use, so a kind missing here has had neither notice.
    /// </summary>
    private readonly Dictionary<eTraceTarget, TraceData> m_dicTraceMobInfo = [];

    /// <summary>Those that have been announced.</summary>
    private readonly List<MonsterObject> m_BattleFieldTraceMonsterList = [];
    private SceneObject? m_fieldBossZoneEffect;

    private sealed class TraceData
    {
        /// <summary>
        /// Stays at DateTime.MinValue when only the amount has come. The seconds since then, more
        /// than 60 billion, do not fit an int, so GetSpawnRemainSec clamps before its cast.
        /// </summary>
        public DateTime SpawnTime { get; set; }
        public int MaxSpawnCnt { get; set; }
    }

    /// <summary>Those that are alive and in view. Some come into view without being announced.</summary>
    public IEnumerable<MonsterObject> BattleFieldTraceMonsterList =>
        MonsterManager.instance.MonstersByFieldObjectID.Values.Where(monster => IsBattleFieldTraceMonster(monster) && monster.Owner.Active && !monster.IsDie());

    private static bool IsHolyWar => SceneManager.instance.IsHolyWarScene();

    /// <summary>
    /// Without holy war data the comparison is with null and fails, and the rule table decides.
    /// </summary>
    public eTraceTarget GetTypeByMobIndex(int mobIndex) =>
        IsHolyWar && ConflictDataTable.instance.GetHolyWarData()?.ConflictObject == mobIndex ? eTraceTarget.eHalidom : BattleFieldRuleDataTable.instance.GetTypeByMobIndex(mobIndex);

    public eTraceTarget GetTypeByRuleIndex(int index) =>
        IsHolyWar && index == ConflictManager.RESPAWN_HALIDOM ? eTraceTarget.eHalidom : BattleFieldRuleDataTable.instance.GetTypeByRuleIndex(index);

    /// <summary>
    /// Existence is checked first because TypeOf reads the monster's record.
    /// </summary>
    public bool IsBattleFieldTraceMonster(MonsterObject? monster) =>
        monster.Exists() && (SceneManager.instance.IsBattleFieldScene() || IsHolyWar) && TypeOf(monster) != eTraceTarget.eNone;

    public void AddBattleFieldTraceMonster(MonsterObject monster)
    {
        if (IsBattleFieldTraceMonster(monster))
            m_BattleFieldTraceMonsterList.Add(monster);
    }

    /// <summary>It is announced when no other of its kind is there.</summary>
    public void AddOrUpdateBattleFieldTraceMonster(MonsterObject monster)
    {
        if (!IsBattleFieldTraceMonster(monster))
            return;
        // Destroyed objects go first, since the search below reads the ActorID of those left.
        m_BattleFieldTraceMonsterList.RemoveAll(static other => !other.Exists());
        if (m_BattleFieldTraceMonsterList.FindIndex(other => other.ActorID == monster.ActorID) is >= 0 and var known)
        {
            // The same actor has come in a new object: its entry is swapped and no second message
            // shown.
            m_BattleFieldTraceMonsterList[known] = monster;
            return;
        }

        // The newcomer may already be in view, so it is left out of the search. A second gold box
        // beside a living one joins silently; once the first is dead, the next is announced.
        if (!BattleFieldTraceMonsterList.Any(other => other != monster && TypeOf(other) == TypeOf(monster)))
            NoticeSpawnMsg(TypeOf(monster));
        m_BattleFieldTraceMonsterList.Add(monster);
    }

    public void RemoveBattleFieldTraceMonster(MonsterObject monster) => m_BattleFieldTraceMonsterList.Remove(monster);

    public void ClearBattleFieldTraceMonster() => m_BattleFieldTraceMonsterList.Clear();

    /// <returns>How many are there, and how many there can be.</returns>
    public (int Current, int Max) GetBattleFieldTraceMobCntByType(eTraceTarget type) =>
        (BattleFieldTraceMonsterList.Count(monster => TypeOf(monster) == type), m_dicTraceMobInfo.GetValueOrDefault(type)?.MaxSpawnCnt ?? 0);

    /// <summary>Below 0 once they have come.</summary>
    public int GetSpawnRemainSec(eTraceTarget type) =>
        m_dicTraceMobInfo.TryGetValue(type, out var data) ? (int)Math.Clamp((data.SpawnTime - Now).TotalSeconds, int.MinValue, int.MaxValue) : -1;

    public void NoticeSpawnMsg(eTraceTarget type)
    {
        // Kinds without a text, such as eHalidom, give null and show nothing.
        TextEnum? message = type switch
        {
            eTraceTarget.eGoldBox => TextEnum.BattleField_BoxIsThere,
            eTraceTarget.eDragonBoss => TextEnum.BattleField_DragonIsThere,
            eTraceTarget.eEliteMonster => TextEnum.BattleField_EliteIsThere,
            _ => null,
        };
        if (message is { } key)
            UI_SystemMessage.Show(key, useQueue: true, MessageSeconds);
    }

    /// <summary>The dragon's place shines while it lives.</summary>
    public void CheckEffectFieldBossZone(MonsterObject monster)
    {
        if (!monster.Exists() || monster.MonsterData.Record.Type != E_MOB_TYPE.FIELD_BOSS)
            return;
        // Loaded when a field boss first needs it, then reused until the copy no longer exists.
        if (!m_fieldBossZoneEffect.Exists() && GameResourceManager.instance.Load<SceneObject>(BossZoneEffectPath) is var template && template.Exists())
            m_fieldBossZoneEffect = template.Copy();
        if (!m_fieldBossZoneEffect.Exists())
            return;
        // Placed only while it is off, so a shining light stays put when the boss walks away.
        if (!m_fieldBossZoneEffect.Active)
            m_fieldBossZoneEffect.Position = monster.Owner.Position;
        m_fieldBossZoneEffect.Active = !monster.IsDie();
    }

    public void onRecv_SC_BattleFieldRandomSpawnNotice(SC_RandomSpawnNotice notice) => DataOf(
        notice.randomSpawnRuleIndex == ConflictManager.RESPAWN_HALIDOM ? eTraceTarget.eHalidom : GetTypeByRuleIndex(notice.randomSpawnRuleIndex))
        .SpawnTime = UtilCode.EpochToDateTime(notice.spawnEpochTime);

    public void onRecv_SC_BattleFieldRandomSpawnAmount(SC_RandomSpawnAmount notice) => DataOf(GetTypeByRuleIndex(notice.randomSpawnRuleIndex)).MaxSpawnCnt = notice.amountTotal;

    private eTraceTarget TypeOf(MonsterObject monster) => GetTypeByMobIndex(monster.MonsterData.Record.Index);

    /// <summary>
    /// Either notice may come first; both write into the same entry.
    /// </summary>
    private TraceData DataOf(eTraceTarget type)
    {
        if (!m_dicTraceMobInfo.TryGetValue(type, out var data))
            m_dicTraceMobInfo.Add(type, data = new());
        return data;
    }
}
