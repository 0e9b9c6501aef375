public partial class SkillWikiPreviewController : SkillPreviewController;
