using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;

namespace Game.Runtime.Features.UIFeatures.ManaMenuFeature;

/// <summary>Two fills under one frame for each point of the limit. It moves without tweens, so that changing mana makes no garbage.</summary>
public sealed class UiManaMenuView : UiCanvasView, IManaMenuImmediateProgressListener, IManaMenuSmoothProgressListener, IStep
{
    const float FlashSeconds = .12f;

    float current, limit, charge;
    float fillFrom, sinceChange;

    public ManaMenuItemsView ManaMenuItems { get; set; } = null!;
    public Image SmoothProgress { get; set; } = null!;
    public Image ImmediateProgress { get; set; } = null!;

    /// <summary>Lights up the segment that has just become full.</summary>
    public Image Flash { get; set; } = null!;
    public Label ManaCurrentLabel { get; set; } = null!;
    public Label ManaMaxLabel { get; set; } = null!;
    public float AnimationTime { get; set; } = .5f;
    public Ease AnimationEase { get; set; } = Ease.Linear;

    protected override UiEntity Init(UiContext context, UiEntity entity)
    {
        base.Init(context, entity).isManaMenu = true;
        entity.AddManaMenuImmediateProgressListener(this);
        entity.AddManaMenuSmoothProgressListener(this);
        return entity;
    }

    public override void OnOpenedStateEvent(UiEntity entity)
    {
        base.OnOpenedStateEvent(entity);
        // The fill must not come from where the last battle left it.
        ImmediateProgress.FillAmount = fillFrom = ShareOf(current);
        Flash.Alpha = 0;
    }

    public void OnManaMenuImmediateProgress(UiEntity entity, float current, float limit)
    {
        var hasGained = current > this.current;
        (this.current, this.limit) = (current, limit);
        fillFrom = ImmediateProgress.FillAmount;
        sinceChange = 0;

        ManaMenuItems.LayOut((int)limit);
        ManaCurrentLabel.SetNumber((int)current);
        ManaMaxLabel.SetNumber((int)limit, "Max ");
        SmoothProgress.FillAmount = ShareOf(current + charge);
        if (!hasGained || limit < 1) return;
        ManaMenuItems.Place(Flash.RectTransform, (int)current - 1);
        Flash.Alpha = 1;
    }

    public void OnManaMenuSmoothProgress(UiEntity entity, float value)
    {
        charge = value;
        SmoothProgress.FillAmount = ShareOf(current + charge);
    }

    public void Step()
    {
        sinceChange += Time.deltaTimeTween;
        ImmediateProgress.FillAmount = Maths.Lerp(fillFrom, ShareOf(current), AnimationEase.Evaluate(sinceChange / AnimationTime));
        if (sinceChange > FlashSeconds) Flash.Alpha = Maths.MoveTowards(Flash.Alpha, 0, Time.deltaTimeTween / FlashSeconds);
    }

    float ShareOf(float points) => limit < 1 ? 0 : points / limit;
}

/// <summary>The row of segments. They are made when first needed and kept for later battles.</summary>
public sealed class ManaMenuItemsView : Component
{
    readonly List<ManaMenuItemView> items = [];
    int count;

    /// <summary>Makes one segment, anchored at the left.</summary>
    public Func<RectTransform> ItemTemplate { get; set; } = null!;
    public float SpacingX { get; set; }

    RectTransform Row => (RectTransform)Transform;

    public void LayOut(int segments)
    {
        if (segments == count) return;
        count = segments;
        while (items.Count < count)
        {
            var segment = ItemTemplate().Named($"Item_{items.Count}");
            Row.Add(segment);
            items.Add(segment.SceneObject.AddComponent(new ManaMenuItemView { Index = items.Count }));
        }

        foreach (var item in items)
        {
            item.SceneObject.SetActive(item.Index < count);
            if (item.Index < count) Place((RectTransform)item.Transform, item.Index);
        }
    }

    /// <summary>Gives a rectangle that is anchored at the left the place and size of a segment.</summary>
    public void Place(RectTransform item, int index)
    {
        var width = (Row.Width - SpacingX * (count - 1)) / count;
        item.Size(width, Row.Height).At(index * (width + SpacingX), 0);
    }
}

/// <summary>The frame round one point of mana.</summary>
public sealed class ManaMenuItemView : Component
{
    public int Index { get; init; }
}
