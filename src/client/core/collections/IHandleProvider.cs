namespace Brask.DataBlock.Generic;

/// <summary>A table kept as columns, whose rows are reached through small handles. The default handle names no row.</summary>
public interface IHandleProvider<THandle>
{
    /// <summary>The empty handle for an offset outside the rows.</summary>
    THandle GetOffsetHandle(int offsetIndex);

    /// <summary>−1 for the empty handle.</summary>
    int GetOffsetIndex(THandle handle);

    int GetHandleCount();
}
