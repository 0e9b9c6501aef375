using StatusTypes = StatusData.StatusTypes;

/// <summary>An actor's identity, stats, health and locks. Each kind of actor fills it from its own table.</summary>
public partial class LivingObjectData
{
    /// <summary>The row of its kind's table: the class of a character, the kind of a monster.</summary>
    public int ID { get; set; }
    public int Level { get; set; }
    public string Name { get; set; } = "";

    /// <summary>The name of the actor's template.</summary>
    public string PrefabFileName { get; set; } = "";
    public string IconClassEmblem { get; set; } = "";
    public ArmorTypes ArmorType { get; set; }

    /// <summary>The stats of its kind at its level.</summary>
    public StatusCollection StatusBase { get; } = new();

    /// <summary>With equipment and buffs, or as the server sent them.</summary>
    public StatusCollection StatusWithBuff { get; } = new();

    /// <summary>What passive skills and sprinting add on this client while they last.</summary>
    public StatusCollection StatusModify { get; } = new();

    /// <summary>The stats in force: the sum of the two above.</summary>
    public StatusCollection StatusCurrent { get; } = new();

    /// <summary>The server's stats in the order of their types; null until it has sent some.</summary>
    public virtual List<float>? StatusValue { get; set; }
    public virtual List<float>? StatusActorValue { get; set; }

    public float MovingSpeed => StatusCurrent.GetValue(StatusTypes.MovingSpeed);

    public SourceValue<int> LevelChanged { get; } = new();
    public SourceValue<int> LevelUp { get; } = new();
    public SourceValue_float Health { get; } = new();
    public SourceValue<float> MaxHealth { get; } = new();
    public float HealthRatio => MaxHealth.Value > 0 ? Health.Value / MaxHealth.Value : 1;

    public int TotalAttack { get; set; }
    public int TotalDefence { get; set; }

    public XAction OnStatusCurrentUpdate { get; } = new();

    public float GetAttributeStats(E_ATTRIBUTE_OPTION_TYPE attributeType) => attributeType switch
    {
        E_ATTRIBUTE_OPTION_TYPE.BEAST => StatusCurrent.GetValue(StatusTypes.ATTRIBUTE_BEAST_DAM),
        E_ATTRIBUTE_OPTION_TYPE.DEVIL => StatusCurrent.GetValue(StatusTypes.ATTRIBUTE_DEVIL_DAM),
        E_ATTRIBUTE_OPTION_TYPE.SPIRIT => StatusCurrent.GetValue(StatusTypes.ATTRIBUTE_SPIRIT_DAM),
        E_ATTRIBUTE_OPTION_TYPE.DRAGON => StatusCurrent.GetValue(StatusTypes.ATTRIBUTE_DRAGON_DAM),
        _ => 0,
    };

    /// <summary>Each kind rebuilds <see cref="StatusWithBuff"/> here and then calls <see cref="UpdateStatusCurrent"/>.</summary>
    public virtual void CalcStatusCurrent() { }

    public virtual void UpdateStatusCurrent()
    {
        StatusCurrent.SetValues(StatusWithBuff);
        StatusCurrent.AddValues(StatusModify);
        OnStatusCurrentUpdate.DoEach();
    }

    /// <summary>Kinds that have attack and defence ratings compute them here.</summary>
    public virtual void UpdateTotalStatus() { }
}
