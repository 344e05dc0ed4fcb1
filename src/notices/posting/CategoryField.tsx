import { useState } from 'react';
import { useLoad } from '@/api';
import { plainText } from '@/basics';
import { Button, Choice, FullPage, Labelled, ResultDialog, Screen } from '@/components';
import { useAccount } from '@/storage';
import { NewCategoryFields, useNewCategory } from '../newCategory';
import type { NoticeCategory } from '../requests';
import { getAssignedCategories } from './requests';

interface Props {
  value?: NoticeCategory;
  error?: string;
  attempt?: number;
  onChange: (category: NoticeCategory) => void;
}

/** One of the categories in which the poster may post; who has none yet but may add some does it here. */
export function CategoryField({ value, onChange, ...field }: Props) {
  const load = useLoad(getAssignedCategories(useAccount()));
  const [adding, setAdding] = useState(false);
  const [added, setAdded] = useState(false);
  const category = useNewCategory({
    forPosting: true,
    done: (made) => {
      setAdding(false);
      setAdded(true);
      onChange(made);
    },
  });
  const { categories = [], mayAdd = false } = load.value ?? {};
  const around = { ...field, label: 'Category', required: true };

  return (
    <>
      {categories.length === 0 && mayAdd && !value ? (
        <Labelled {...around}>
          <Button full kind="tint" icon="plus" label="Add Category" onPress={() => setAdding(true)} />
        </Labelled>
      ) : (
        <Choice
          {...around}
          placeholder="Select Category"
          searchLabel="Search Category"
          emptyText="Category list not available."
          loading={load.loading}
          failed={load.failed}
          retry={() => void load.refresh()}
          options={categories.map(({ uniqueId, categoryName }) => ({
            value: uniqueId,
            label: plainText(categoryName ?? ''),
          }))}
          value={value?.uniqueId}
          text={value?.categoryName}
          onChange={(id) => {
            const chosen = categories.find(({ uniqueId }) => uniqueId === id);
            if (chosen) onChange(chosen);
          }}
        />
      )}
      <FullPage open={adding} title="Add Category" onClose={() => setAdding(false)}>
        <Screen
          footer={<Button full label="Add Category" loading={category.running} onPress={category.add} />}
        >
          <NewCategoryFields {...category} />
        </Screen>
      </FullPage>
      <ResultDialog
        open={added}
        text="Category has been Added Successfully !"
        onClose={() => setAdded(false)}
      />
    </>
  );
}
