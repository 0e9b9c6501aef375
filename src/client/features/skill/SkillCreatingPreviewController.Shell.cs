public partial class SkillCreatingPreviewController : SkillPreviewController;
