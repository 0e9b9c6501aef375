/// <summary>Waiting in the queue or passing it.</summary>
public enum BattleFieldEntryType : byte
{
    NORMAL = 0,
    FREEPASS = 1,
    MAX = 2,
}
