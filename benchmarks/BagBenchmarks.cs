using BenchmarkDotNet.Attributes;
using Tests;

namespace Benchmarks;

/// <summary>The bag with a thousand items, without drawing.</summary>
[MemoryDiagnoser]
public class BagBenchmarks
{
    private static Walk Walk => CrowdBenchmarks.Crowd.Walk;

    private static UIPageController Pages => UIManager.instance.PageController;

    private static bool isFilled;

    private UI_CharacterInfo bag = null!;
    private int order;

    [GlobalSetup(Target = nameof(Open_and_close))]
    public void Fill()
    {
        Walk.Step();
        if (!isFilled)
            FullBags.AddThousandWeapons();
        isFilled = true;
    }

    [GlobalSetup(Target = nameof(Sort))]
    public void FillAndOpen()
    {
        Fill();
        Open();
    }

    private void Open()
    {
        Pages.Open<UIPage_Inventory>();
        bag = Walk.Await<UI_CharacterInfo>();
        Walk.Step(2);
    }

    [GlobalCleanup(Target = nameof(Sort))]
    public void Close()
    {
        Pages.BackToFirst();
        Walk.Step();
    }

    /// <summary>All frames from the click until the slots are filled, and the one in which it closes.</summary>
    [Benchmark]
    public void Open_and_close()
    {
        Open();
        Close();
    }

    /// <summary>The frame of a click on the next sort order.</summary>
    [Benchmark]
    public void Sort()
    {
        bag.m_SortOptionButtons.OnClickToggle();
        bag.m_SortOptionButtons.OnClickSortButton(order++ % 4);
        Walk.Step();
    }
}
