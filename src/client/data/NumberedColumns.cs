namespace Brask.DataTypes;

/// <summary>Reads columns such as skill01 to skill20 by number.</summary>
public static class NumberedColumns
{
    /// <summary>Counted from 0; the default value for a position that there is not.</summary>
    public static T? Pick<T>(int position, params ReadOnlySpan<T> columns) => (uint)position < (uint)columns.Length ? columns[position] : default;
}
