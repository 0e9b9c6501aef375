using StatusTypes = StatusData.StatusTypes;

/// <summary>Who an actor is, what it is worth now, and what it may do. Each kind of actor fills it from its own table.</summary>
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

    /// <summary>The stats as they are worth, before what changes them for a time.</summary>
    public StatusCollection StatusWithBuff { get; } = new();

    /// <summary>What effects add for as long as they last.</summary>
    public StatusCollection StatusModify { get; } = new();

    /// <summary>The stats in force.</summary>
    public StatusCollection StatusCurrent { get; } = new();

    /// <summary>The stats as the server sums them up; empty where the client has to.</summary>
    public float[] StatusValue { get; set; } = [];

    public SourceValue<int> LevelChanged { get; } = new();
    public SourceValue<int> LevelUp { get; } = new();
    public SourceValue<float> Health { get; } = new();
    public SourceValue<float> MaxHealth { get; } = new();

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

    /// <summary>Takes up the server's stats.</summary>
    public virtual void CalcStatusCurrent()
    {
        if (StatusValue.Length > 0)
            StatusWithBuff.SetValues(StatusValue);
        UpdateStatusCurrent();
    }

    public virtual void UpdateStatusCurrent()
    {
        StatusCurrent.SetValues(StatusWithBuff);
        StatusCurrent.AddValues(StatusModify);
        OnStatusCurrentUpdate.DoEach();
    }
}
