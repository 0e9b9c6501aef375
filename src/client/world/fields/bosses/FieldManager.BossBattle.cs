using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;

// Who steps into the hostile boss's zone takes part, and is put into the squad of those who do. A ring on the ground shows the zone.
public partial class FieldManager
{
    public const string HOLLIN_ZONE_EFFECT_PATH = "Effect/Prefab/etc/FX_Guide_FieldBoss_Area_01_R";
    public const string TARSK_ZONE_EFFECT_PATH = "Effect/Prefab/etc/FX_Guide_FieldBoss_Area_01_B";

    private const E_SQUAD_TYPE FieldBossSquad = E_SQUAD_TYPE.NORMAL_FIELD_BOSS_SUQAD;

    private ZoneEffect? m_HostileFieldBossZoneEffect, m_HollinFieldBossZoneEffect, m_TarskFieldBossZoneEffect;
    private UI_EventMenu? m_CachedEventMenuInstance;

    public bool IsPlayerStayInHostileFieldBossZone { get; private set; }
    public bool HasJoinedFieldBossSquad => PartyManager.instance.Exists() && PartyManager.instance.PlayerSquadType == FieldBossSquad;
    public bool ShouldJoinFieldBossSquad => PartyManager.instance.Exists() && PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.NONE;
    public bool HasJoinedFieldBossBattle => HasJoinedFieldBossSquad || IsPlayerStayInHostileFieldBossZone;
    public bool IsFieldBossOpenAndInvolved => IsFieldBossOpenHere && IsFieldBossAlive && HasJoinedFieldBossBattle;

    /// <summary>The player fights a boss: that of the opening, or one of a raid or a war.</summary>
    public bool IsKindOfFieldBossBattle => IsFieldBossOpenHere ? IsFieldBossOpenAndInvolved : IsFieldBossBattle;

    public bool IsHostileFieldBoss(int fieldBossIndex) => CurrentFieldBossOpen?.HostileFieldBossID == fieldBossIndex;

    public bool IsHostileFieldBoss(MonsterDataRecordBlock.Handle record) => record.IsNotNull && IsHostileFieldBoss(record.Index);

    public bool IsHostileFieldBoss(MonsterObjectData? data) => data is not null && IsHostileFieldBoss(data.Record);

    public bool IsHostileFieldBoss(MonsterObject? monster) => monster.Exists() && IsHostileFieldBoss(monster.MonsterData);

    /// <summary>The ring of an enemy whom the player cannot hurt from where he stands.</summary>
    public Vector3? FindRingToEnter(LivingObject enemy) =>
        !IsPlayerStayInHostileFieldBossZone && enemy is MonsterObject boss && IsHostileFieldBoss(boss) && boss.m_zone.Exists() ? boss.m_zone.Owner.Position : null;

    /// <summary>After its hour, or where the player has seen it fall, there is nothing to join.</summary>
    public void OnPlayerEnterZone(Zone zone)
    {
        if (IsFieldBossOpenHere && IsHostileFieldBoss(zone.FieldBossObject) && (zone.FieldBossObject != m_FieldBoss || IsFieldBossAlive))
            TryJoinFieldBossBattle();
    }

    public void OnPlayerExitZone(Zone zone)
    {
        if (IsHostileFieldBoss(zone.FieldBossObject))
            TryQuitFieldBossBattle();
    }

    public void TryJoinFieldBossBattle()
    {
        if (LivingObject.IsNullOrDie(CharacterManager.instance.Player))
            return;

        if (!HasJoinedFieldBossBattle)
            ShowEventMenu(false);
        IsPlayerStayInHostileFieldBossZone = true;
        // A holy war begins ten minutes after the boss has come: there is time for both.
        if (PartyMatchingManager.instance is { IsPartyMatching: true, PartyMatchType: not PartyMatchingManager.PartyMatchTypes.HolyWar } matching)
            matching.RequestPartyMatchCancel(null);
        if (ShouldJoinFieldBossSquad)
            JoinFieldBossSquad();
        RefreshQuestPartyListUI();
        AutoScaleFieldBossZoneEffect(m_HostileFieldBossZoneEffect);
    }

    public void TryQuitFieldBossBattle()
    {
        if (HasJoinedFieldBossBattle)
            ShowEventMenu(true);
        IsPlayerStayInHostileFieldBossZone = false;
        if (HasJoinedFieldBossSquad)
            QuitFieldBossSquad();
        RefreshQuestPartyListUI();
        RefreshPlayerTopGaugeUI();
        AutoScaleFieldBossZoneEffect(m_HostileFieldBossZoneEffect);
    }

    public void JoinFieldBossSquad() => PacketFlow_Party.CS_LocalPartyEnter(FieldBossSquad, 0);

    public void QuitFieldBossSquad() => PacketFlow_Party.CS_LocalPartyExit(FieldBossSquad, 0);

    public void EnableFieldBossZoneEffects()
    {
        if (CurrentFieldBossOpen is not { IsOpen: true } opening)
            return;

        var zone = opening.FindHostileFieldBossZone();
        m_HostileFieldBossZoneEffect = zone == opening.FindHollinHostileFieldBossZone()
            ? LoadFieldBossZoneEffects(zone, ref m_HollinFieldBossZoneEffect, HOLLIN_ZONE_EFFECT_PATH)
            : LoadFieldBossZoneEffects(zone, ref m_TarskFieldBossZoneEffect, TARSK_ZONE_EFFECT_PATH);
    }

    public void DisableFieldBossZoneEffects()
    {
        SetActiveFieldBossZoneEffect(m_HollinFieldBossZoneEffect, false);
        SetActiveFieldBossZoneEffect(m_TarskFieldBossZoneEffect, false);
    }

    public ZoneEffect? LoadFieldBossZoneEffects(Zone? zone, ref ZoneEffect? effect, string path)
    {
        if (!zone.Exists())
            return effect;

        if (!effect.Exists() && GameResourceManager.instance.Load<SceneObject>(path) is var template && template.Exists())
            effect = template.Copy(zone.Owner).Get<ZoneEffect>();
        if (effect.Exists())
            effect.Init(zone);
        SetActiveFieldBossZoneEffect(effect, true);
        AutoScaleFieldBossZoneEffect(effect);
        return effect;
    }

    public void SetActiveFieldBossZoneEffect(ZoneEffect? effect, bool active)
    {
        if (effect.Exists())
            effect.Owner.Active = active;
    }

    /// <summary>From outside the ring shows where the fight begins; from inside, where it ends.</summary>
    public void AutoScaleFieldBossZoneEffect(ZoneEffect? effect)
    {
        if (!effect.Exists())
            return;

        if (IsPlayerStayInHostileFieldBossZone && effect.TargetZone == CurrentFieldBossOpen?.FindHostileFieldBossZone())
            effect.SetTargetRadiusToChaseZone();
        else
            effect.SetTargetRadiusToZone();
        effect.ApplyScaleInfo();
    }

    public void UpdateActivationFieldBossZoneEffect() => SetActiveFieldBossZoneEffect(m_HostileFieldBossZoneEffect, IsFieldBossAlive);

    public void RefreshQuestPartyListUI()
    {
        if (TryGetQuestPartyList(out var list))
            list.UpdateFieldBossOpenState();
        RefreshQuestPartyListRewardGrade();
    }

    public void RefreshQuestPartyListRewardGrade()
    {
        if (TryGetQuestPartyList(out var list))
            list.UpdateFieldBossRewardGrade();
    }

    public UI_EventMenu? GetEventMenuInstance() =>
        m_CachedEventMenuInstance.Exists() || PacketFlow.TryGetScreen(out m_CachedEventMenuInstance) ? m_CachedEventMenuInstance : null;

    private static bool TryGetQuestPartyList([NotNullWhen(true)] out UI_QuestPartyList? list) =>
        (list = QuestManager.instance.Exists() ? QuestManager.instance.UIQuestPartyList : null).Exists();

    /// <summary>Not over the gauges of a conflict.</summary>
    public void ShowEventMenu(bool show)
    {
        if (GetEventMenuInstance() is var menu && menu.Exists())
            menu.SetActiveObject(show && !ConflictManager.instance.IsPlayerAwaited);
    }

    /// <summary>Nobody is led to it any more. Who was still on his way to a boss plays on as he did before.</summary>
    public void OnActorGone(LivingObject actor)
    {
        if (TraceObject != actor.Owner)
            return;

        if (TracingType == TracingType.FieldBoss && IsFieldBossOpenHere && !HasJoinedFieldBossBattle)
            ReturnFromFieldBoss();
        else
            ClearTracing(forceClear: false);
    }

    private void ReturnFromFieldBoss()
    {
        if (TracingType == TracingType.FieldBoss)
            ClearTracing(forceClear: false);
        TryQuitFieldBossBattle();
        SceneManager.instance.ReturnFromFight();
        // Nor does his patrol call whoever goes on by hand, now or after a conflict, when he next comes to this map.
        if (UserDataStorage.BattleInfo is { PlayType.Value: BattlePlayType.Manual } or { WasPlayedByHand: true })
            ForgetPatrol();
        else
            GoOnWithPatrol();
    }

    private void UpdateFieldBossParticipation()
    {
        // Who has not struck it before others have slain it gets no result. Nor does he see it if he comes later.
        if (IsPlayerStayInHostileFieldBossZone && !IsFieldBossAlive && !ShouldPendingCheckFieldBossExists)
        {
            ReturnFromFieldBoss();
            TryFallbackReviveCamp();
        }
        ShowEventMenu(!HasJoinedFieldBossBattle);
        UpdateActivationFieldBossZoneEffect();
        if (IsPlayerStayInHostileFieldBossZone && ShouldJoinFieldBossSquad && IsFieldBossAlive)
            JoinFieldBossSquad();
    }
}
