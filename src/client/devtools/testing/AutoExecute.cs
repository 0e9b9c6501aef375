using Engine;

/// <summary>Something that a start profile does by itself once the game runs.</summary>
[Record]
public sealed class AutoExecute
{
    public enum AutoExecuteType
    {
        None = 0,
        LobbyScene = 1,
        EnterGuildWar = 2,
        Suicide = 3,
        ShowEffectExpression = 4,
        Cheat = 5,
    }

    public bool IsAutoExecuting;
    public AutoExecuteType Type;
    public string Value = "";
    public float Delay = 3;
}

/// <summary>A stat that a start profile gives the character.</summary>
[Record]
public sealed class CharacterStat
{
    public StatusData.StatusTypes StatusType = StatusData.StatusTypes.Max;
    public int Value;
}
