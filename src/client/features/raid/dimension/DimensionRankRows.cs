/*
 * Turns the run summaries sent by the server into rows for the ranking's lists. A row is created
 * empty and holds default values until Initialize is called, which takes the common fields through
 * Copy and then adds those of its own kind. The slots of the ranking popup read the fields and
 * have the base class format the time and the day.
 */
using static SystemDefine.SpecialSpriteNames;

/// <summary>A run of a dimension raid, as its ranking shows it.</summary>
public abstract class DimensionRunData
{
    public long uniqKey;
    public int ruleIndex;
    public int playTimeMilliSec;
    public string leaderCharNick = "";
    /// <summary>In seconds since 1970.</summary>
    public int playEndTime;
    public E_REALM realm;

    public string GetPlayTimeString()
    {
        var time = TimeSpan.FromMilliseconds(playTimeMilliSec);
        // The last figure is hundredths, cut and not rounded: 83,456 ms gives 1, 23 and 45.
        return TextEnum.UI_DIMENSIONRAID_TEXT_43.Text(time.Minutes, time.Seconds, time.Milliseconds / 10);
    }

    /// <summary>
    /// The invariant culture keeps digits and separators the same whatever the device's language.
    /// </summary>
    public string GetStartPlayDay() => FormattableString.Invariant($"{UtilCode.EpochToDateTime(playEndTime):yy-MM-dd-HH:mm}");

    /// <summary>
    /// Leaves realm out: DimensionRankData sets it itself, while on a DimensionRecordData it keeps
    /// its default and must not be relied on.
    /// </summary>
    protected void Copy(DimensionRaidRecordSummary run) =>
        (uniqKey, ruleIndex, playTimeMilliSec, leaderCharNick, playEndTime) = (run.uniqKey, run.ruleIndex, run.playTimeMilliSec, run.leaderCharNick, run.playEndTime);
}

/// <summary>One of the best times.</summary>
public sealed class DimensionRankData : DimensionRunData
{
    public int rank;

    public void Initialize(DimensionRaidRecordSummary setData, int packetIndex)
    {
        Copy(setData);
        (rank, realm) = (setData.rank, setData.realm);
    }

    public string GetRealmLoadImage() => realm == E_REALM.TARSK ? RealmTarskIcon : RealmHollinIcon;
}

/// <summary>One of the player's own runs.</summary>
public sealed class DimensionRecordData : DimensionRunData
{
    public DimensionRaidPlayResult playResult;
    public float progressRate;
    public string partyAllUserNames = "";

    public void Initialize(DimensionRaidRecordSummary setData)
    {
        Copy(setData);
        (playResult, progressRate) = (setData.playResult, setData.progressRate);
    }
}
