/*
 * Opens four two-column pages one after another in a 1680 by 720 window and measures the gap
 * between their columns on the screen.
 */
using Engine;

namespace Tests;

/// <summary>A maximized window is often wider than the pages were drawn for.</summary>
public class WideWindowTests
{
    [Fact]
    public void The_columns_of_a_page_stay_beside_each_other() => Walk.Run(Columns);

    private static void Columns()
    {
        using var walk = Walk.InField(new() { Level = 50 }, WalkSetup.Unseen with { Size = (1680, 720) });
        Check<UI_Revenge>(static page => (page.recentKillersScrollView.Owner, page.memorizedKillersScrollView.Owner));
        Check<UI_EternalSanctum>(static page => (page.m_floorScrollView.Owner, page.m_floorInfo.Owner));
        Check<UI_GuildBoard_Buff>(static page => (page.m_scrollView.Owner, page.m_detail));
        Check<UI_CastleWar_Info>(static page => (page.m_TextSeason.Owner.Parent!, page.m_TextTime.Owner.Parent!));

        void Check<T>(Func<T, (SceneObject Left, SceneObject Right)> columnsOf) where T : UIBase
        {
            var page = UIManager.instance.New<T>();
            walk.Step();
            var (left, right) = columnsOf(page);
            // The gap runs from the left column's right edge to the right column's left edge.
            // Below 0 they overlap, and from 80 they have drifted apart: edges at 600 and 640 give
            // 40 and pass.
            Assert.True(AreaOf(right).Min.X - AreaOf(left).Max.X is >= 0 and < 80, typeof(T).Name);
            page.Close();
        }
    }

    /// <summary>
    /// Converts to screen coordinates, because columns under different parents cannot be compared
    /// by their local places.
    /// </summary>
    private static Rect AreaOf(SceneObject node) => Box.Of(node).AreaOnScreen(Box.Of(node).Rect);
}
