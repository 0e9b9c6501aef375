/// <summary>A character in the list from which the player chooses one.</summary>
public class CharacterUiOrderInfo
{
    public long userNo;
    public long charNo;
    public uint characterIndex;

    /// <summary>Its place in the list.</summary>
    public int uiOrder;

    /// <summary>The character is deleted at <see cref="ExpireTime"/>, unless the player changes his mind.</summary>
    public bool deleteReserved;
    public int deleteExpireEpoch;
    public byte restrictionReason;
    public bool restrictionBlocked;

    public DateTime ExpireTime { get; private set; }

    public void SetField(UserCharacterInfo info)
    {
        userNo = info.userNo;
        charNo = info.charNo;
        characterIndex = info.characterIndex;
        uiOrder = info.uiOrder;
        deleteReserved = info.deleteReserved;
        deleteExpireEpoch = info.deleteExpireEpoch;
        restrictionReason = info.restrictionReason;
        restrictionBlocked = info.restrictionBlocked;
        ExpireTime = UtilCode.EpochToDateTime(info.deleteExpireEpoch);
    }
}
