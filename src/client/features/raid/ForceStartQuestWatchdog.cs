/*
 * Counts how long a player on automatic play has had no target quest while outside the boss's
 * zone, and then clicks the first quest in the list for him. The owner calls Start when the fight
 * begins, Count at regular intervals, and Stop at the end.
 */
using Engine;

/// <summary>Sends a player to the boss whose automatic play has nothing to do elsewhere.</summary>
public sealed class ForceStartQuestWatchdog
{
    private readonly Subscriptions m_Subscriptions = new();
    private int m_IdleSeconds;

    /// <summary>
    /// The field's own boss comes first; otherwise the first monster of boss type, or null.
    /// </summary>
    private static MonsterObject? Boss => FieldManager.instance.FieldBoss is var boss && boss.Exists()
        ? boss
        : MonsterManager.instance.MonstersByFieldObjectID.Values.FirstOrDefault(static monster => monster.LivingData is MonsterObjectData { Record.Type: E_MOB_TYPE.BOSS });

    /// <summary>
    /// False while the boss, its zone or the player is missing, so no idle time builds up then.
    /// </summary>
    private static bool IsOutOfBossZone => Boss is var boss && boss.Exists() && boss.m_zone.Exists()
        && CharacterManager.instance.Player is var player && player.Exists() && !boss.m_zone.IsIncludedInZoneRange(player.Owner);

    private static bool IsIdle => UserDataStorage.BattleInfo.PlayType.Value != BattlePlayType.Manual && QuestManager.instance.UserTargetQuest is null
        && IsOutOfBossZone && !(PlayerController.TryGetCurrent(out var controller) && controller.IsManualMoving);

    public void Start()
    {
        m_IdleSeconds = 0;
        // A change between two counts restarts the wait, even if it was undone before the next
        // count.
        m_Subscriptions.Listen(UserDataStorage.BattleInfo.PlayType, (_, _) => m_IdleSeconds = 0);
        m_Subscriptions.Add(QuestManager.instance.OnUserTargetQuestChanged, () => m_IdleSeconds = 0);
    }

    public void Stop() => m_Subscriptions.Clear();

    public void Count(int seconds)
    {
        // One busy moment throws away the whole count, so the idle seconds must be consecutive.
        m_IdleSeconds = IsIdle ? m_IdleSeconds + seconds : 0;
        // The limit must be exceeded: with 10 and steps of 1, the eleventh idle count acts.
        if (m_IdleSeconds <= ClientConfigDataTable.instance.FindIntValue("RaidForceStartQuest", 0))
            return;

        m_IdleSeconds = 0;
        QuestManager.instance.ClickQuestByListIndex(0);
        UI_SystemMessage.Show(TextEnum.RAID_FORCE_TRACKING, useQueue: false, playTime: 5);
    }
}
