using Engine;

/// <summary>
/// Whom an actor is angry with, and with whom it has lately exchanged blows. Nothing adds up: one enemy is chosen, the others wait.
/// </summary>
public sealed class AggroController(ControllerCollection parent)
{
    public const float EnemyHistoryKeepTime = 15;
    private const int Chosen = 100, Waiting = 1;

    private readonly ControllerCollection m_Parent = parent;
    private LivingObject? m_targetObject;
    private int m_chanceOfTargetChange;

    public Dictionary<LivingObject, AggroData> EnemyDic { get; } = [];

    /// <summary>The oldest first. Old entries go only when a new one comes.</summary>
    public List<EnemyHistory> EnemyHistories { get; } = [];

    /// <param name="chance">Despite the name, about the percentage of blows that leave the target as it is.</param>
    public void SetChanceOfTargetChange(int chance) => m_chanceOfTargetChange = chance;

    public void AddEnemy(LivingObject enemy)
    {
        if (!EnemyDic.ContainsKey(enemy))
            EnemyDic.Add(enemy, new());
    }

    public void SetEnemyAggro(LivingObject? enemy, int aggro)
    {
        if (!enemy.Exists())
            return;

        AddEnemy(enemy);
        foreach (var (other, data) in EnemyDic)
            data.aggro = other == enemy ? aggro : Waiting;
    }

    public void LostEnemy(LivingObject enemy) => EnemyDic.Remove(enemy);

    public void ClearEnemys()
    {
        EnemyDic.Clear();
        m_targetObject = null;
    }

    public void UpdateTargetObject()
    {
        m_targetObject = null;
        var best = 0;
        foreach (var (enemy, data) in EnemyDic)
        {
            if (!enemy.Exists() || enemy.CompareAIState(AIStateTypes.Die))
                LostEnemy(enemy!);
            else if (data.aggro > best)
                (m_targetObject, best) = (enemy, data.aggro);
        }
    }

    public LivingObject? GetTargetObject()
    {
        UpdateTargetObject();
        return m_targetObject;
    }

    /// <returns>The target after this blow.</returns>
    public LivingObject? Attacked(LivingObject attacker)
    {
        if (EnemyDic.Count == 0 || m_chanceOfTargetChange < Chance.Source.Next(100))
            SetEnemyAggro(attacker, Chosen);
        else
            AddEnemy(attacker);
        return GetTargetObject();
    }

    public void SetAggroObject(LivingObject actor)
    {
        if (!m_targetObject.Exists() && m_Parent.Owner.LivingData is not MonsterObjectData { Record.Type: E_MOB_TYPE.FIELD_BOSS })
            m_Parent.LivingObjectUtilityController.SetAiState(AIStateTypes.Idle);
        m_Parent.Owner.TargetObject = Attacked(actor);
    }

    public void AddEnemyHistory(LivingObject enemy)
    {
        for (var i = EnemyHistories.Count - 1; i >= 0; i--)
        {
            if (EnemyHistories[i].Enemy.ActorID == enemy.ActorID || Clock.Time - EnemyHistories[i].Time > EnemyHistoryKeepTime)
                EnemyHistories.RemoveAt(i);
        }
        EnemyHistories.Add(new(Clock.Time, enemy));
    }

    /// <summary>The living enemy of the last blow, given or taken, that is no longer ago than that.</summary>
    public LivingObject? FindOpponent(float seconds, Predicate<LivingObject>? fits = null)
    {
        for (var i = EnemyHistories.Count - 1; i >= 0 && Clock.Time - EnemyHistories[i].Time < seconds; i--)
        {
            if (!LivingObject.IsNullOrDie(EnemyHistories[i].Enemy) && IsEnemy(EnemyHistories[i].Enemy) && fits?.Invoke(EnemyHistories[i].Enemy) != false)
                return EnemyHistories[i].Enemy;
        }
        return null;
    }

    /// <summary>Whether a blow was given or taken so lately, whoever has survived it.</summary>
    public bool HasFought(float seconds)
    {
        for (var i = EnemyHistories.Count - 1; i >= 0 && Clock.Time - EnemyHistories[i].Time < seconds; i--)
        {
            if (IsEnemy(EnemyHistories[i].Enemy))
                return true;
        }
        return false;
    }

    /// <summary>A skill that strengthens or heals is remembered as a blow is, also at oneself.</summary>
    private bool IsEnemy(LivingObject other) =>
        other != m_Parent.Owner && !(other.Exists() && m_Parent.BattleStateController is { } state && state.IsFriendRelationWith(other));

    public sealed class AggroData
    {
        public int aggro = Waiting;
    }

    public readonly record struct EnemyHistory(float Time, LivingObject Enemy);
}
