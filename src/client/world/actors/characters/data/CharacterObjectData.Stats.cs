// The chain of stat collections. Where the server has sent its values, they replace the client's own sum.
public partial class CharacterObjectData
{
    /// <summary>
    /// One bit for each cached total, so that reading the attack does not mark the defence as up to
    /// date.
    /// </summary>
    [Flags]
    private enum StatusWithBuffState
    {
        Idle = 0,
        AttackChanged = 1,
        DefenseChanged = 2,
        Changed = AttackChanged | DefenseChanged,
    }

    /// <summary>
    /// Starts as changed so that the first read of either total calculates it.
    /// </summary>
    private StatusWithBuffState m_StatusState = StatusWithBuffState.Changed;
    private int m_totalAttackBuff;
    private int m_totalDefenseBuff;

    /// <summary>Without temporary effects, as the character's own screens show them.</summary>
    public StatusCollection StatusOrig { get; } = new();

    /// <summary>As the server sees the actor in the field.</summary>
    public StatusCollection StatusActorBuff { get; } = new();
    public StatusCollection StatusActorCurrent { get; } = new();

    /// <summary>The server's total attack and total defence.</summary>
    public List<float>? StatusExtraValue { get; set; }

    /// <summary>
    /// Calculated on the first read after CalcStatusCurrent and then kept. A change of skills
    /// therefore shows only once CalcStatusCurrent has run again.
    /// </summary>
    public int TotalAttackBuff
    {
        get
        {
            if (TakeChange(StatusWithBuffState.AttackChanged))
                m_totalAttackBuff = StatusWithBuff.GetTotalAttack(GetCurrentSkillLevelDatas());
            return m_totalAttackBuff;
        }
    }

    public int TotalDefenseBuff
    {
        get
        {
            if (TakeChange(StatusWithBuffState.DefenseChanged))
                m_totalDefenseBuff = StatusWithBuff.GetTotalDefence();
            return m_totalDefenseBuff;
        }
    }

    /// <summary>Keeps the server's stats and totals; they count from the next calculation on.</summary>
    public void SetServerStatus(StatusList statusList)
    {
        // A missing array becomes an empty list, with which Refill uses the client's sum. The two
        // totals are stored in any case and still take precedence in UpdateTotalStatus.
        StatusValue = [.. statusList.statArr ?? []];
        StatusExtraValue = [statusList.totalAttackPoint, statusList.totalDefencePoint];
    }

    /// <summary>
    /// Each step needs the one before: the buffed collections are filled, the current ones derived
    /// from them, and the totals read from StatusCurrent. Only then are the cached buff totals
    /// marked as outdated.
    /// </summary>
    public override void CalcStatusCurrent()
    {
        Refill(StatusWithBuff, StatusValue);
        Refill(StatusActorBuff, StatusActorValue);
        UpdateStatusCurrent();
        UpdateTotalStatus();
        m_StatusState = StatusWithBuffState.Changed;
    }

    public void CalcStatusOriginal()
    {
        Refill(StatusOrig, StatusValue);
        UpdateTotalStatus();
    }

    /// <summary>
    /// Starts from the buffed values each time, so modifiers do not pile up: a buffed 100 with a
    /// modifier of 20 gives 120 however often this runs.
    /// </summary>
    public override void UpdateStatusCurrent()
    {
        StatusActorCurrent.SetValues(StatusActorBuff);
        StatusActorCurrent.AddValues(StatusModify);
        base.UpdateStatusCurrent();
    }

    /// <summary>
    /// The server's totals are used if at least two are present, and the casts drop the fraction,
    /// so 1234.9 becomes 1234. Maximum health is taken from StatusCurrent in either case.
    /// </summary>
    public override void UpdateTotalStatus()
    {
        (TotalAttack, TotalDefence) = StatusExtraValue is [var attack, var defence, ..]
            ? ((int)attack, (int)defence)
            : (StatusCurrent.GetTotalAttack(GetCurrentSkillLevelDatas()), StatusCurrent.GetTotalDefence());
        MaxHealth.Value = StatusCurrent.GetTotalHp();
    }

    private void Refill(StatusCollection status, List<float>? serverValues)
    {
        if (serverValues is { Count: > 0 })
            status.SetValues(serverValues);
        else
            CalcStatus(status, exceptPetEquipment: false, excludeMoonstoneEquipStats: false);
    }

    /// <summary>
    /// Reports whether the bit was set and clears it, so a second call returns false until the next
    /// calculation. From Changed, taking AttackChanged returns true and leaves DefenseChanged.
    /// </summary>
    private bool TakeChange(StatusWithBuffState change)
    {
        var changed = (m_StatusState & change) != 0;
        m_StatusState &= ~change;
        return changed;
    }
}
