/*
 * Decides what the screen shows about targets. UpdateTopGaugeUI asks FindBoss whether a boss fight
 * is on and gives the top of the screen either to UI_BossStatus or, through ShowTargetStatus, to
 * the UI_TargetStatus screen. The markers in m_markers follow the chosen enemy each late frame,
 * while their ring stays on whatever UpdateTargetingUI was last given. UpdateQuestTargeting turns
 * the arrow towards the object that FindQuestGoal returns, and does nothing until the effect asked
 * for in RequestTargetingEffects has arrived.
 */
using Engine;

// How targets are shown: the ring under them, the marker on the chosen enemy, the gauges, and the arrow to the quest's goal.
public sealed partial class PlayerController
{
    private readonly TargetMarkers m_markers = new();
    private Effect? m_QuestTargetingEffect;
    private UI_TargetStatus? m_uiTargetStatus;
    /// <summary>
    /// Set when the load is requested and cleared only when a usable screen arrives, so repeated
    /// reads of UITargetStatus start no second load.
    /// </summary>
    private bool isUIAsyncLoading;

    /// <summary>Loaded on first use, and missing until it has arrived.</summary>
    public UI_TargetStatus? UITargetStatus
    {
        get
        {
            if (!m_uiTargetStatus.Exists() && !isUIAsyncLoading)
            {
                isUIAsyncLoading = true;
                UIManager.instance.GetOrNewAsync<UI_TargetStatus>(OnTargetStatusLoaded);
            }
            return m_uiTargetStatus;
        }
    }

    public void UpdateTopGaugeUI() => UpdateTopGaugeUI(m_manualTarget);

    /// <summary>The boss gauge has the top of the screen during a boss fight, unless a lesser enemy was chosen.</summary>
    public void UpdateTopGaugeUI(LivingObject? target)
    {
        if (GameAppPrePlay.IsPrePlay)
            return;

        var boss = FindBoss();
        // A boss on the player's side counts as no boss: its gauge goes and the target's own
        // status is shown.
        if (!boss.Exists() || IsFriendRelation(boss))
        {
            UI_BossStatus.Hide();
            ShowTargetStatus(target);
        }
        else if (target.Exists() && target != boss && target is not MonsterObject { MonsterData.Record.Type: E_MOB_TYPE.BOSS })
        {
            UI_BossStatus.Stop();
            ShowTargetStatus(target);
        }
        else
        {
            // Only the field boss gets a countdown; the boss of a zone is shown with 0 seconds.
            var isRaid = boss == FieldManager.instance.FieldBoss;
            HideTargetStatus();
            UI_BossStatus.Show(boss, isRaid, 0, isRaid ? SecondsUntilBossLeaves(boss) : 0);
        }
    }

    protected override void EachLateFrame() => m_markers.Follow(IsManualTargetEnemy() ? m_manualTarget : null);

    /// <summary>
    /// A hostile field boss that leaves in 90 seconds gives 90; if the closing time passed 5
    /// seconds ago the result is 0, not -5. With no open entry, or a boss that is not hostile, it
    /// is 0 too.
    /// </summary>
    private static float SecondsUntilBossLeaves(MonsterObject boss) =>
        FieldManager.instance.IsHostileFieldBoss(boss) && FieldManager.instance.CurrentFieldBossOpen is { IsOpen: true } opening
            ? MathF.Max(0, (float)(opening.CloseTime - NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: false)).TotalSeconds)
            : 0;

    private static Zone? FindBossZone()
    {
        foreach (var zone in ZoneManager.instance.CurPlayerZoneList)
        {
            if (zone.IsBossBattle)
                return zone;
        }
        return null;
    }

    private MonsterObject? FindBoss()
    {
        var field = FieldManager.instance;
        // In a raid a living player needs IsFieldBossBattle, while a dead one still gets the boss
        // as long as IsFieldBossBattleState holds. Zones are searched only outside raids, and only
        // when no field boss battle is on.
        if (Scene.IsRaidTypeScene())
            return field.IsFieldBossBattle || m_Owner.IsDie() && field.IsFieldBossBattleState ? field.FieldBoss : null;
        if (field.IsKindOfFieldBossBattle)
            return field.FieldBoss;
        return FindBossZone() is var zone && zone.Exists() ? zone.BossObject : null;
    }

    /// <summary>A screen that does not exist is asked for only once.</summary>
    private void OnTargetStatusLoaded(string name, UIBase screen)
    {
        m_uiTargetStatus = screen as UI_TargetStatus;
        if (!m_uiTargetStatus.Exists())
            return;

        m_uiTargetStatus.Hide();
        isUIAsyncLoading = false;
        UI_BossStatus.TakeTurnWithTargetStatus();

        // The first target that is picked is what has the screen loaded.
        if (this.Exists() && m_manualTarget.Exists())
            UpdateTopGaugeUI();
    }

    private void ShowTargetStatus(LivingObject? target)
    {
        if (Scene.IsArenaScene() && ColosseumManager.instance.IsDecided)
            return;
        if (UITargetStatus is var status && status.Exists())
            status.Show(this, target);
    }

    public void HideTargetStatus()
    {
        // Reads the field and not the property, because hiding must not start a load.
        if (m_uiTargetStatus.Exists() && m_uiTargetStatus.IsVisible)
            m_uiTargetStatus.Hide();
    }

    private void RequestTargetingEffects()
    {
        m_markers.Create(Owner);
        m_markers.Request("FX_questGuide_Arrow_01", Owner, effect => m_QuestTargetingEffect = effect);
    }

    private void UpdateTargetingUI(LivingObject? target) => m_markers.RingTarget = target;

    private void UpdateQuestTargeting()
    {
        // SetActiveQuestTargeting and SetQuestTargetingLookAt use the effect without a null test
        // and rely on this one.
        if (!m_QuestTargetingEffect.Exists())
            return;

        var goal = FindQuestGoal();
        SetActiveQuestTargeting(goal.Exists());
        if (goal.Exists())
            SetQuestTargetingLookAt(goal);
    }

    private void SetActiveQuestTargeting(bool active) => m_QuestTargetingEffect!.Owner.Active = active;

    private void SetQuestTargetingLookAt(SceneObject target) => m_QuestTargetingEffect!.Owner.LookAlong((target.Position - Owner.Position).Heading());

    private SceneObject? FindQuestGoal()
    {
        var quests = QuestManager.instance;
        if (Scene.CurrentScene is not { } scene || !quests.IsNeedQuestGuide(scene.SceneID) || quests.CurMainQuest is not { } mainQuest)
            return null;
        // The group of the currently targeted process comes first; the main quest stands in when
        // there is none.
        if ((quests.CurTargetQuestProcess?.ParentQuestGroup ?? mainQuest).GetCurQuestProcess()?.ProcessData is not { } step)
            return null;

        // NPC and map quests use the first index in the list, and an empty list gives no goal.
        // Escorts show no arrow. The remaining types point at the target zone only while the
        // player is outside it, so the arrow goes out when he arrives.
        Component? goal = step.TargetType switch
        {
            QUEST_TARGET.NPC_QUEST_ANSWER => step.RefTargetIndexList is [var npc, ..] ? NPCManager.instance.GetNPCByIndex(npc) : null,
            QUEST_TARGET.MOVE_MAP => step.RefTargetIndexList is [var map, ..] ? MapObjectManager.instance.GetPortalEventObjectByLinkedMap(map, APINav.NavMeshAgent) : null,
            QUEST_TARGET.ESCORT_START or QUEST_TARGET.ESCORT_MOVE or QUEST_TARGET.ESCORT_END or QUEST_TARGET.ESCORT_EVENT => null,
            _ => quests.GetTargetZone() is var zone && zone.Exists() && !zone.IsIncludedInZoneRange(Owner) ? zone : null,
        };
        return goal.Exists() ? goal.Owner : null;
    }
}
