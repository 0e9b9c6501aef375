/*
 * Opens the inventory page at each resolution and checks, by the main camera's target, how the
 * picture is drawn before, during and after. Visit holds these checks and uses the target found in
 * the field as its measure. The last part checks that idling leaves the chosen resolution alone.
 */
using Engine;

namespace Tests.App;

public class ResolutionWalks
{
    [Fact]
    public void A_page_with_a_figure_is_sharp_and_live_at_every_resolution() => Walk.Run(Figures);

    private static void Figures()
    {
        using var walk = Walk.InField(new() { Level = 28 });
        foreach (var resolution in (Configuration.BasicOption[])[Configuration.BasicOption.LOW, Configuration.BasicOption.MIDDLE, Configuration.BasicOption.HIGH])
        {
            Configuration.ScreenResolution = resolution;
            walk.Step(5);
            var fieldsTarget = Camera.Main!.Target;
            // LOW and MIDDLE draw the field into a target, HIGH has none; the comparison relies on
            // the order of the enum's values.
            Assert.Equal(resolution < Configuration.BasicOption.HIGH, fieldsTarget is not null);

            Visit<UI_CharacterInfo>(MainMenuListType.Inventory);

            void Visit<T>(MainMenuListType entry) where T : UIBase
            {
                walk.Open<T>(entry);
                walk.StepSeconds(1);
                Assert.Null(Camera.Main!.Target);
                Assert.False(GameApp.instance.m_ImageRenderedScene.Exists() && GameApp.instance.m_ImageRenderedScene.IsLive);
                walk.Keep($"{typeof(T).Name}{resolution}");
                UIManager.instance.PageController.BackToFirst();
                walk.StepSeconds(1);
                Assert.Equal(fieldsTarget is not null, Camera.Main!.Target is not null);
            }
        }

        // A fall in the player's absence takes the page away, but not the choice for his return.
        walk.Open<UI_CharacterInfo>(MainMenuListType.Inventory);
        walk.StepSeconds(1);
        GameApp.instance.PowerManager.SetIdle();
        UIManager.instance.PageController.StepAside();
        GameApp.instance.PowerManager.Reset();
        Assert.Equal(Configuration.BasicOption.HIGH, Configuration.ScreenResolution);
    }
}
