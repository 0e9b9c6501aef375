/*
 * Samples the garbage collector and the process at an interval and writes one label for each
 * figure. EachFrame takes the readings and hands each to SetText, which keeps the peak under the
 * same index as the label. The order of m_Texts must therefore match the numbers passed in
 * EachFrame.
 */
using System.Diagnostics;
using System.Globalization;
using Engine;

/// <summary>How much memory the game uses, and the most that it has used while this is open.</summary>
public sealed class UI_MemoryInfo : UIPopup
{
    private const long Megabyte = 1048576;

    private long[] m_Values = [];
    private double m_updateTime;

    public Label[] m_Texts = [];
    public float m_updateInterval = 1;

    /// <summary>
    /// Up to and including 1048576 the plain number is shown; 1572864 becomes 1.50M.
    /// </summary>
    public static string ConvertValueToString(long value) =>
        value <= Megabyte ? value.ToString(CultureInfo.InvariantCulture) : string.Format(CultureInfo.InvariantCulture, "{0:0.00}M", (double)value / Megabyte);

    public void SetText(int index, string title, long value)
    {
        if (index < 0 || index >= m_Texts.Length)
            return;

        // Made on first use, when the labels are known; both arrays then share one range of
        // indexes.
        if (m_Values.Length == 0)
            m_Values = new long[m_Texts.Length];
        m_Values[index] = Math.Max(m_Values[index], value);
        m_Texts[index].Text = $"{title}{ConvertValueToString(value)}    Peak : {ConvertValueToString(m_Values[index])}";
    }

    protected override void EachFrame()
    {
        if (Clock.RealTime - m_updateTime < m_updateInterval)
            return;

        m_updateTime = Clock.RealTime;
        // Describes a collection that is already over, so the forced one below does not show in
        // these heap figures until a later sample.
        var heap = GC.GetGCMemoryInfo();
        using var process = Process.GetCurrentProcess();
        SetText(0, "TotalMemory : ", GC.GetTotalMemory(forceFullCollection: true));
        SetText(1, "UsedHeap : ", heap.HeapSizeBytes - heap.FragmentedBytes);
        SetText(2, "ManagedHeapSize : ", heap.TotalCommittedBytes);
        SetText(3, "ManagedUsedSize : ", heap.HeapSizeBytes);
        SetText(4, "TotalAllocatedMemory : ", process.WorkingSet64);
        SetText(5, "TotalReservedMemory : ", process.PrivateMemorySize64);
        // The working set also counts shared pages and can exceed the private bytes; the
        // difference then shows as 0.
        SetText(6, "TotalUnusedReservedMemory : ", Math.Max(process.PrivateMemorySize64 - process.WorkingSet64, 0));
    }
}

/// <summary>A readout of the memory with limits; nothing fills it.</summary>
public sealed class UI_MemoryDisplay : UIBase
{
    public Label m_TextMemoryStatus;
    public double m_PercentRedCondition = 80;
    public double m_UsedRedCondition = 850;
    public float m_refreshTime = 1;
}
