namespace Brask.DataTypes;

// The table tools exchange files whose rows carry their length and are scrambled one by one: each byte depends on those
// before it.
public static partial class TableHelper
{
    private const int FirstScrambled = 3;

    /// <summary>Unscrambles a row in place. Rows of less than four bytes are stored as they are.</summary>
    public static bool RowDataDecode(byte[] pData)
    {
        if (pData.Length <= FirstScrambled)
            return true;

        pData[FirstScrambled - 1] -= UcKey1;
        var mixed = UcKey1;
        var sum = UcKey2;
        for (var i = FirstScrambled; i < pData.Length; i++)
        {
            var stored = (byte)(pData[i] - sum);
            pData[i] = (byte)(mixed ^ stored);
            sum += pData[i];
            mixed = stored;
        }
        return true;
    }

    public static bool RowDataEncode(byte[] pData)
    {
        if (pData.Length <= FirstScrambled)
            return true;

        var mixed = UcKey1;
        var sum = UcKey2;
        for (var i = FirstScrambled; i < pData.Length; i++)
        {
            var plain = pData[i];
            mixed ^= plain;
            pData[i] = (byte)(sum + mixed);
            sum += plain;
        }
        pData[FirstScrambled - 1] += UcKey1;
        return true;
    }
}
