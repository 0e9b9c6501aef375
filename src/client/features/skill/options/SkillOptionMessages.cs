/// <summary>All skill options of a character.</summary>
public sealed partial class SC_SkillOptionInit() : Packet(CSID.SC_SkillOptionInit)
{
    public long charNo;
    /// <summary>
    /// Starts as an empty array, so a fresh packet can be looped over without a null check.
    /// </summary>
    public SkillOptionInfo[] passiveSkillInfoVec = [];
    public SkillOptionInfo[] activeSkillInfoVec = [];
    public SkillOptionSpecializeInfo[] activeSkillSpecializeInfoVec = [];
}

public sealed partial class CS_SkillOptionOpen() : Packet(CSID.CS_SkillOptionOpen)
{
    public SkillOptionInfo skillOptionInfo;
}

public sealed partial class SC_SkillOptionOpen() : Packet(CSID.SC_SkillOptionOpen)
{
    public E_RESULT result;
    public SkillOptionInfo skillOptionInfo;
}

public sealed partial class CS_SkillOptionReset() : Packet(CSID.CS_SkillOptionReset)
{
    public SkillOptionInfo skillOptionInfo;
    /// <summary>
    /// The set view passes the serial of the bag's stack of the material, or 0 when it finds no
    /// stack.
    /// </summary>
    public int itemSerialMaterial;
}

public sealed partial class SC_SkillOptionReset() : Packet(CSID.SC_SkillOptionReset)
{
    public E_RESULT result;
    /// <summary>
    /// Its workType and skillIndex let a set view drop replies about a skill it is not showing.
    /// </summary>
    public SkillOptionInfo skillOptionInfo;
    public long retCoin;
    public int itemSerialMaterial;
    public ushort MaterialStackAfterConsume;
}

public sealed partial class CS_SkillOptionSpecializeGrowUp() : Packet(CSID.CS_SkillOptionSpecializeGrowUp)
{
    public int skillIndex;
    /// <summary>
    /// The level aimed at, not the one held: with an option at level 3 the level-up popup passes 4.
    /// A first choice travels by this packet too.
    /// </summary>
    public int nextSlotLevel;
    public int skillOptionIndex;
}

public sealed partial class SC_SkillOptionSpecializeGrowUp() : Packet(CSID.SC_SkillOptionSpecializeGrowUp)
{
    public E_RESULT result;
    /// <summary>
    /// Separate from result: a request can be accepted while the try itself fails, and the level-up
    /// popup then shows its failure card.
    /// </summary>
    public bool isGrowUpSuccess;
    public SkillOptionSpecializeInfo skillOptionSpecializeInfo;
    public long remainCoin;
    public UseItemResult[] useItems = [];
}

public sealed partial class CS_SkillOptionSpecializeChange() : Packet(CSID.CS_SkillOptionSpecializeChange)
{
    public int skillIndex;
    public int skillOptionIndex;
}

public sealed partial class SC_SkillOptionSpecializeChange() : Packet(CSID.SC_SkillOptionSpecializeChange)
{
    public E_RESULT result;
    public SkillOptionSpecializeInfo skillOptionSpecializeInfo;
    public long remainCoin;
    /// <summary>
    /// One entry is enough here because a price row for changing names a single material, while
    /// growing can use up to four.
    /// </summary>
    public UseItemResult useItem;
}
